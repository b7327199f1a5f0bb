using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Words in a rectangle.</summary>
public class Text : Graphic, IPreferredSize
{
    private const float Smallest = 0.5f, ShrinkStep = 0.05f, Leeway = 0.5f;
    private const int BalanceRounds = 5;

    private static readonly TextLayout _probe = new();

    private readonly TextLayout _layout = new();
    private string? _content = "";  // none after Write, until somebody asks
    private ReadOnlyMemory<char> _shown;
    private char[] _written = [];
    private bool _stale = true;
    private float _paintedFor;  // the pixels a unit at which all its letters are known to be painted
    private float _layoutWidth = -1, _layoutHeight = -1, _shrunk = 1;

    [TemplateName("text")]
    public string Content
    {
        get => _content ??= _shown.ToString();
        set
        {
            value ??= "";
            if (_content == value) return;
            _content = value;
            _shown = ToShown(value).AsMemory();
            Invalidate();
        }
    }

    /// <summary>
    /// Sets the content without making a string of it, for what changes all the time, like a clock. It is shown as it stands,
    /// without <see cref="ToShown"/>.
    /// </summary>
    public void Write(ReadOnlySpan<char> words, ReadOnlySpan<char> moreWords = default)
    {
        int length = words.Length + moreWords.Length;
        if (_shown.Length == length && _shown.Span.StartsWith(words) && _shown.Span.EndsWith(moreWords)) return;
        if (_written.Length < length) _written = new char[2 * length];
        words.CopyTo(_written);
        moreWords.CopyTo(_written.AsSpan(words.Length));
        _content = null;
        _shown = _written.AsMemory(0, length);
        Invalidate();
    }

    /// <summary>For texts with mark-up of their own: what is laid out of a new content.</summary>
    protected virtual string ToShown(string content) => content;

    public float FontSize { get; set { if (field == value) return; field = value; Invalidate(); } } = 24;
    public bool Bold { get; set { field = value; Invalidate(); } } = true;
    public bool Rich { get; set { field = value; Invalidate(); } } = true;
    public bool Wrap { get; set { field = value; Invalidate(); } }

    /// <summary>Makes the letters smaller, down to half, where the text would not fit.</summary>
    public bool Shrink { get; set { field = value; Invalidate(); } } = true;

    public float LineSpacing { get; set { field = value; Invalidate(); } } = 1;
    public Align Align { get; set; } = Align.Center;
    public Align VerticalAlign { get; set; } = Align.Center;

    /// <summary>Thickness of the line around the letters, in canvas units.</summary>
    public float Outline { get; set; }
    public Color OutlineColor { get; set; } = new(0x3a, 0x23, 0x38);

    /// <summary>How far the outline is drawn once more below the letters, which makes them stand out.</summary>
    public float Shadow { get; set; }

    /// <summary>The characters as they are laid out, for whoever must know where a word stands.</summary>
    public TextLayout Layout
    {
        get
        {
            Refresh();
            return _layout;
        }
    }

    private void Invalidate()
    {
        _stale = true;
        if (Rect.Fitter != null) LayoutSystem.MarkDirty(Rect);
    }

    public Vector2 PreferredSize(float widthLimit)
    {
        _probe.Set(_shown.Span, new TextStyle(FontSize, Color, Bold), Rich, Wrap ? widthLimit : float.PositiveInfinity, LineSpacing);
        return new Vector2(MathF.Ceiling(_probe.Size.X), MathF.Ceiling(_probe.Size.Y));
    }

    private void Refresh()
    {
        Vector2 size = Rect.Size;
        if (!_stale && size.X == _layoutWidth && size.Y == _layoutHeight) return;
        (_stale, _paintedFor) = (false, 0);
        (_layoutWidth, _layoutHeight) = (size.X, size.Y);

        _shrunk = 1;
        Lay(Wrap ? size.X : float.PositiveInfinity);
        if (size.X <= 0) return;
        if (Shrink) ShrinkInto(size);
        if (Wrap && Align == Align.Center && _layout.LineWidths.Count > 1) Balance(size.X / _shrunk);
    }

    /// <summary>A clear colour stands for the text's own, so that a change of colour needs no new layout.</summary>
    private void Lay(float width, bool byClause = false) =>
        _layout.Set(_shown.Span, new TextStyle(FontSize, Color.Transparent, Bold), Rich, width, LineSpacing, byClause);

    /// <summary>A single line shrinks at once; lines that wrap break anew with each step.</summary>
    private void ShrinkInto(Vector2 room)
    {
        if (!Wrap && IsTooWide()) _shrunk = Math.Max(Smallest, room.X / _layout.Size.X);
        while (Wrap && _shrunk > Smallest && (IsTooWide() || _layout.Size.Y * _shrunk > room.Y + Leeway))
        {
            _shrunk -= ShrinkStep;
            Lay(room.X / _shrunk);
        }

        bool IsTooWide() => _layout.Size.X * _shrunk > room.X + Leeway;
    }

    /// <summary>
    /// Ends centred lines with their clauses, if that takes no more of them. Otherwise they get about the same length, so that no
    /// single character is left for the last one.
    /// </summary>
    private void Balance(float width)
    {
        int lines = _layout.LineWidths.Count;
        Lay(width, byClause: true);
        if (_layout.LineWidths.Count == lines && !_layout.WasCut) return;

        float tooNarrow = width / 2;
        for (int i = 0; i < BalanceRounds; i++)
        {
            float middle = (tooNarrow + width) / 2;
            Lay(middle);
            if (_layout.LineWidths.Count > lines) tooNarrow = middle;
            else width = middle;
        }
        Lay(width);
    }

    /// <summary>Where a character stands in the text's own plane.</summary>
    public Box BoxOf(PlacedGlyph glyph)
    {
        Vector2 origin = Origin(glyph.Line);
        float descent = glyph.Style.Size * (Fonts.LineHeight - Fonts.Ascent);
        float left = origin.X + glyph.X * _shrunk, bottom = origin.Y - (glyph.Baseline + descent) * _shrunk;
        return new Box(left, bottom, glyph.Advance * _shrunk, glyph.Style.Size * Fonts.LineHeight * _shrunk);
    }

    /// <summary>The upper left corner from which a line's characters are placed.</summary>
    private Vector2 Origin(int line)
    {
        Box area = Rect.Area;
        float free = area.Width - _layout.LineWidths[line] * _shrunk, height = _layout.Size.Y * _shrunk;
        return new Vector2(
            area.X + Align switch { Align.Center => free / 2, Align.End => free, _ => 0 },
            area.Top - VerticalAlign switch { Align.Center => (area.Height - height) / 2, Align.End => area.Height - height, _ => 0 });
    }

    protected internal override void Draw(DrawList list, float alpha)
    {
        if (_shown.IsEmpty || !Textures.Device.IsVisible) return;
        Refresh();
        float strength = Color.A / 255f * alpha;
        if (strength <= 0) return;

        Matrix3x2 matrix = Rect.WorldMatrix;
        if (Outline > 0 && HasLetters())
        {
            Color line = OutlineColor.WithAlpha(OutlineColor.A / 255f * strength);
            if (Shadow > 0) DrawGlyphs(list, Matrix3x2.CreateTranslation(0, -Shadow) * matrix, Outline, line, strength);
            DrawGlyphs(list, matrix, Outline, line, strength);
        }
        DrawGlyphs(list, matrix, 0, null, strength);
    }

    /// <summary>Whether all are painted. An outline that came before its letter would be a black blot.</summary>
    private bool HasLetters()
    {
        if (_paintedFor == Screen.TextPixelsPerUnit) return true;
        int misses = Sprites.Misses;
        for (int i = 0; i < _layout.Glyphs.Count; i++) GlyphOf(_layout.Glyphs[i], outline: 0);
        if (Sprites.Misses != misses) return false;
        _paintedFor = Screen.TextPixelsPerUnit;
        return true;
    }

    private Glyph GlyphOf(PlacedGlyph placed, float outline) => GlyphCache.Get(
        placed.Rune, placed.Style.Size * _shrunk * Screen.TextPixelsPerUnit, placed.Style.Bold, outline * Screen.TextPixelsPerUnit);

    private void DrawGlyphs(DrawList list, in Matrix3x2 matrix, float outline, Color? colour, float strength)
    {
        float pixels = Screen.TextPixelsPerUnit;
        IReadOnlyList<PlacedGlyph> glyphs = _layout.Glyphs;
        int line = -1;
        bool isUpright = matrix is { M11: 1, M22: 1, M12: 0 } && pixels == Screen.PixelsPerUnit;
        Vector2 origin = default;
        for (int i = 0; i < glyphs.Count; i++)
        {
            PlacedGlyph placed = glyphs[i];
            if (placed.Line != line) origin = Origin(line = placed.Line);
            Glyph glyph = GlyphOf(placed, outline);
            if (glyph.Region.IsEmpty) continue;
            float x = origin.X + placed.X * _shrunk + glyph.X / pixels, top = origin.Y - placed.Baseline * _shrunk - glyph.Y / pixels;
            if (isUpright)
            {
                // Between two pixels a small character smears.
                x += ToWholePixel(x + matrix.M31 + Screen.Width / 2, pixels);
                top -= ToWholePixel(Screen.Height / 2 - top - matrix.M32, pixels);
            }
            Color marked = placed.Style.Color;
            Color own = marked.A == 0 ? Color.WithAlpha(strength) : marked.WithAlpha(marked.A / 255f * strength);
            list.Quad(matrix, new Box(x, top - glyph.Height / pixels, glyph.Width / pixels, glyph.Height / pixels), glyph.Region,
                colour ?? own, Look);
        }
    }

    /// <summary>The move that puts a distance from the screen's edge onto a pixel. Halves go one way for letter and outline.</summary>
    private static float ToWholePixel(float units, float pixels) => MathF.Floor(units * pixels + 0.49f) / pixels - units;
}
