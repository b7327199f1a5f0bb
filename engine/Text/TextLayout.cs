using System.Numerics;
using System.Text;

namespace Kestrune.Engine;

/// <summary>One character in its place: x from the left, baseline from the top of the text block.</summary>
public readonly record struct PlacedGlyph(int Rune, int Index, int Line, float X, float Baseline, float Advance, TextStyle Style);

/// <summary>Breaks text into lines and places its characters. Chinese breaks anywhere but before closing marks; words stay whole.</summary>
public sealed class TextLayout
{
    private const string NeverFirst = "，。、；：！？）》」』】〉…·,.;:!?)]}%°”’～";
    private const string ClauseEnds = "，。；：！？";
    private const string NeverLast = "（《「『【〈([{“‘￥$";

    /// <summary>A text must fit into the width that was measured of it, whatever the rounding.</summary>
    private const float Leeway = 0.01f;

    private readonly List<PlacedGlyph> _glyphs = [];
    private readonly List<float> _lineWidths = [];
    private Pen _pen;

    /// <summary>Where the setting of a text has got to. Places are counted in glyphs.</summary>
    private record struct Pen(float Width, float LineSpacing, bool ByClause)
    {
        public float X, Top;

        /// <summary>Of the words being set: an empty line is as high as they are.</summary>
        public float FontSize;

        /// <summary>The line's first glyph, and the last one before which it may break.</summary>
        public int LineStart, BreakAt;

        /// <summary>Characters so far, line feeds included; and the last of them.</summary>
        public int Index, Previous;
    }

    public IReadOnlyList<PlacedGlyph> Glyphs => _glyphs;
    public IReadOnlyList<float> LineWidths => _lineWidths;
    public Vector2 Size { get; private set; }

    /// <summary>Whether something that should have stayed whole was wider than a line.</summary>
    public bool WasCut { get; private set; }

    /// <param name="width">The widest line; infinite for text that breaks only where it says so.</param>
    /// <param name="lineSpacing">Line heights from one baseline to the next.</param>
    /// <param name="byClause">Lines end only where a clause does.</param>
    public void Set(ReadOnlySpan<char> text, TextStyle style, bool rich, float width, float lineSpacing = 1, bool byClause = false)
    {
        WasCut = false;
        _glyphs.Clear();
        _lineWidths.Clear();
        _pen = new Pen(width, lineSpacing, byClause) { FontSize = style.Size };
        if (rich && text.Contains('<'))
            foreach (RichText.Run run in RichText.Parse(text.ToString(), style)) Write(run.Text, run.Style);
        else
            Write(text, style);
        EndLine(_glyphs.Count);
        // The last line needs no room below for the next one.
        Size = new Vector2(_lineWidths.Max(), _pen.Top - _pen.FontSize * Fonts.LineHeight * (lineSpacing - 1));
    }

    private void Write(ReadOnlySpan<char> words, TextStyle style)
    {
        _pen.FontSize = style.Size;
        foreach (Rune rune in words.EnumerateRunes())
        {
            if (rune.Value == '\n') FeedLine();
            else if (rune.Value != '\r') Place(rune.Value, style);
        }
    }

    private void FeedLine()
    {
        EndLine(_glyphs.Count);
        (_pen.X, _pen.Previous) = (0, 0);
        _pen.Index++;
    }

    private void Place(int rune, TextStyle style)
    {
        float advance = Fonts.Advance(rune, style.Bold) * style.Size;
        if (_glyphs.Count > _pen.LineStart)
        {
            if (CanBreakBetween(_pen.Previous, rune)) _pen.BreakAt = _glyphs.Count;
            if (_pen.X + advance > _pen.Width + Leeway && rune != ' ') Wrap();
        }
        _glyphs.Add(new PlacedGlyph(rune, _pen.Index++, 0, _pen.X, 0, advance, style));
        _pen.X += advance;
        _pen.Previous = rune;
    }

    /// <summary>What follows the last break moves to a new line; a word wider than the line is cut where it stands.</summary>
    private void Wrap()
    {
        bool canBreak = _pen.BreakAt > _pen.LineStart;
        WasCut |= !canBreak;
        int from = canBreak ? _pen.BreakAt : _glyphs.Count;
        EndLine(from);
        float shift = from < _glyphs.Count ? _glyphs[from].X : _pen.X;
        for (int i = from; i < _glyphs.Count; i++) _glyphs[i] = _glyphs[i] with { X = _glyphs[i].X - shift };
        _pen.X -= shift;
    }

    /// <summary>Stands the line's glyphs on one baseline, that of the largest.</summary>
    private void EndLine(int end)
    {
        float width = 0, size = 0;
        for (int i = _pen.LineStart; i < end; i++)
        {
            size = Math.Max(size, _glyphs[i].Style.Size);
            if (_glyphs[i].Rune != ' ') width = _glyphs[i].X + _glyphs[i].Advance;
        }
        if (size == 0) size = _pen.FontSize;
        float baseline = _pen.Top + size * Fonts.Ascent;
        for (int i = _pen.LineStart; i < end; i++) _glyphs[i] = _glyphs[i] with { Baseline = baseline, Line = _lineWidths.Count };
        _lineWidths.Add(width);
        _pen.Top += size * Fonts.LineHeight * _pen.LineSpacing;
        _pen.LineStart = end;
    }

    private bool CanBreakBetween(int before, int after)
    {
        if (before == ' ') return true;
        if (IsAmong(after, NeverFirst) || IsAmong(before, NeverLast)) return false;
        return _pen.ByClause ? IsAmong(before, ClauseEnds) : IsIdeograph(before) || IsIdeograph(after);
    }

    private static bool IsAmong(int rune, string marks) => rune <= char.MaxValue && marks.Contains((char)rune);

    /// <summary>Ideographs, and the wide punctuation that stands among them.</summary>
    private static bool IsIdeograph(int rune) => rune is >= 0x2E80 and < 0xFFF0 or > 0xFFFF;
}
