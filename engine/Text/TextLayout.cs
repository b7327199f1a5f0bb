using System.Numerics;
using System.Text;

namespace Kestrune.Engine;

/// <summary>One character in its place: x from the left, baseline from the top of the text block.</summary>
public readonly record struct PlacedGlyph(int Rune, int Index, int Line, float X, float Baseline, float Advance, TextStyle Style);

/// <summary>Breaks text into lines and places its characters. Chinese breaks anywhere but before closing marks; words stay whole.</summary>
public sealed class TextLayout
{
    private const string NeverFirst = "，。、；：！？）》」』】〉…·,.;:!?)]}%°”’～";
    private const string NeverLast = "（《「『【〈([{“‘￥$";

    private readonly List<PlacedGlyph> _glyphs = [];
    private readonly List<float> _lineWidths = [];

    public IReadOnlyList<PlacedGlyph> Glyphs => _glyphs;
    public IReadOnlyList<float> LineWidths => _lineWidths;
    public Vector2 Size { get; private set; }

    /// <param name="width">The widest line; infinite for text that breaks only where it says so.</param>
    /// <param name="lineSpacing">Line heights from one baseline to the next.</param>
    public void Set(ReadOnlySpan<char> text, TextStyle style, bool rich, float width, float lineSpacing = 1)
    {
        _glyphs.Clear();
        _lineWidths.Clear();

        float x = 0, top = 0;
        int lineStart = 0, breakAt = -1, index = 0, previous = 0;
        float tallest = style.Size;

        void EndLine(int glyphCount)
        {
            float lineWidth = 0, size = 0;
            for (int i = lineStart; i < glyphCount; i++)
            {
                size = Math.Max(size, _glyphs[i].Style.Size);
                if (_glyphs[i].Rune != ' ') lineWidth = _glyphs[i].X + _glyphs[i].Advance;
            }
            if (size == 0) size = tallest;
            float baseline = top + size * Fonts.Ascent;
            for (int i = lineStart; i < glyphCount; i++) _glyphs[i] = _glyphs[i] with { Baseline = baseline, Line = _lineWidths.Count };
            _lineWidths.Add(lineWidth);
            top += size * Fonts.LineHeight * lineSpacing;
            lineStart = glyphCount;
            breakAt = -1;
        }

        void Place(ReadOnlySpan<char> words, TextStyle look)
        {
            tallest = look.Size;
            foreach (Rune rune in words.EnumerateRunes())
            {
                int code = rune.Value;
                if (code == '\r') continue;
                if (code == '\n')
                {
                    EndLine(_glyphs.Count);
                    x = 0;
                    previous = 0;
                    index++;
                    continue;
                }

                float advance = Fonts.Advance(code, look.Bold) * look.Size;
                if (_glyphs.Count > lineStart && CanBreakBetween(previous, code)) breakAt = _glyphs.Count;
                if (x + advance > width + 0.01f && code != ' ' && _glyphs.Count > lineStart)
                {
                    int from = breakAt > lineStart ? breakAt : _glyphs.Count;
                    EndLine(from);
                    float shift = from < _glyphs.Count ? _glyphs[from].X : x;
                    for (int i = from; i < _glyphs.Count; i++) _glyphs[i] = _glyphs[i] with { X = _glyphs[i].X - shift };
                    x -= shift;
                }
                _glyphs.Add(new PlacedGlyph(code, index++, 0, x, 0, advance, look));
                x += advance;
                previous = code;
            }
        }

        if (rich && text.Contains('<'))
            foreach (RichText.Run run in RichText.Parse(text.ToString(), style)) Place(run.Text, run.Style);
        else
            Place(text, style);
        EndLine(_glyphs.Count);
        // The last line needs no room below for the next one.
        Size = new Vector2(_lineWidths.Max(), top - tallest * Fonts.LineHeight * (lineSpacing - 1));
    }

    private static bool CanBreakBetween(int before, int after)
    {
        if (before == ' ') return true;
        if (after <= char.MaxValue && NeverFirst.Contains((char)after)) return false;
        if (before <= char.MaxValue && NeverLast.Contains((char)before)) return false;
        return IsIdeograph(before) || IsIdeograph(after);
    }

    /// <summary>Ideographs, and the wide punctuation that stands among them.</summary>
    private static bool IsIdeograph(int rune) => rune is >= 0x2E80 and < 0xFFF0 or > 0xFFFF;
}
