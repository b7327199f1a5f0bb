/*
 * Draws the text first and then one quad under each line of text that the chosen range touches.
 * The range and the look are plain state that Draw reads anew each time, so setters need no
 * refresh. Sizes that IsOversized rejects leave the text without its line.
 */
namespace Kestrune.Client;

/// <summary>A text with a line under some of its characters, or under all of them.</summary>
public sealed class TextUnderLine : Text
{
    private const float Overhang = 8;

    /// <summary>
    /// Counted from 0, both ends included; Draw clamps them to the glyphs there are, so the
    /// defaults cover the whole text.
    /// </summary>
    private int m_start, m_end = int.MaxValue;
    private bool _isOversized;

    public float distance { get; set; }
    public float lineHeight { get; set; } = 4;
    public Color UnderLineColor { get; set; }

    /// <summary>Off: the line has the text's colour.</summary>
    public bool Special { get; set; }

    /// <summary>Characters count from 1, and the last one is included.</summary>
    public void SetUnderLinePos(int start, int end = int.MaxValue) => (m_start, m_end) = (start - 1, end - 1);

    public void SetUnderLineColor(Color colour) => (UnderLineColor, Special) = (colour, true);

    public void SpecialInit(float underLineHeight, float underLineDistance) =>
        (lineHeight, distance) = (underLineHeight, underLineDistance);

    protected override void Draw(DrawList list, float alpha)
    {
        base.Draw(list, alpha);
        if (IsOversized()) return;

        Color colour = Special ? UnderLineColor.WithAlpha(UnderLineColor.A / 255f * alpha) : Faded(alpha);
        IReadOnlyList<PlacedGlyph> glyphs = Layout.Glyphs;
        int last = Math.Min(m_end, glyphs.Count - 1), first = Math.Max(0, m_start);
        for (int i = first; i <= last; i++)
        {
            // A run closes at the last glyph or before a line break: with glyphs 0 to 4 on one
            // line and 5 to 7 on the next, a range of 2 to 6 gives quads under 2 to 4 and 5 to 6.
            if (i < last && glyphs[i + 1].Line == glyphs[i].Line) continue;
            Box from = BoxOf(glyphs[first]), to = BoxOf(glyphs[i]);
            var line = new Box(from.X - Overhang, from.Y - distance - lineHeight, to.Right - from.X + 2 * Overhang, lineHeight);
            list.Quad(Rect.WorldMatrix, line, Textures.White, colour, Look);
            first = i + 1;
        }
    }

    /// <summary>Said once, not with every frame.</summary>
    private bool IsOversized()
    {
        bool wasOversized = _isOversized;
        // Only both together count as too big.
        _isOversized = distance > FontSize && lineHeight > FontSize;
        if (_isOversized && !wasOversized)
            LogUtil.Error("UnderLine property is Error! please make Certain property can't greater than fontSize.");
        return _isOversized;
    }
}
