using System.Collections.Concurrent;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>The faces of the interface and the widths of their characters, the same with and without a window.</summary>
public static class Fonts
{
    private const float MeasureSize = 100;
    private static readonly string[] _families =
        ["Noto Sans CJK SC", "Noto Sans SC", "Source Han Sans SC", "Microsoft YaHei", "PingFang SC", "WenQuanYi Micro Hei"];
    private static readonly Dictionary<(int Rune, bool Bold), float> _widths = [];
    private static readonly ConcurrentDictionary<(int Rune, bool Bold), SKTypeface> _faces = [];

    private static readonly SKTypeface _regular = Load(SKFontStyle.Normal);
    private static readonly SKTypeface _bold = Load(SKFontStyle.Bold);

    /// <summary>The share of a line above its baseline, and the height of a line, in font sizes.</summary>
    public const float Ascent = 0.96f, LineHeight = 1.22f;

    private static SKTypeface Load(SKFontStyle style)
    {
        foreach (string family in _families)
            if (SKFontManager.Default.MatchFamily(family, style) is { } face) return face;
        return SKFontManager.Default.MatchCharacter("", style, ["zh"], '中') ?? SKTypeface.Default;
    }

    /// <summary>Opening the faces takes half a second, which a worker may spend while the window opens.</summary>
    public static void Prepare()
    {
        foreach (SKTypeface face in (ReadOnlySpan<SKTypeface>)[_regular, _bold])
        {
            using var font = new SKFont(face, MeasureSize);
            font.GetTextPath("中")?.Dispose();
        }
    }

    /// <summary>From any thread.</summary>
    public static SKTypeface FaceOf(int rune, bool bold)
    {
        SKTypeface face = bold ? _bold : _regular;
        if (!_faces.TryGetValue((rune, bold), out SKTypeface? other))
        {
            using var font = new SKFont(face);
            _faces[(rune, bold)] = other = font.ContainsGlyph(rune) ? face : SKFontManager.Default.MatchCharacter(rune) ?? face;
        }
        return other;
    }

    /// <summary>How far a character moves the pen at font size 1.</summary>
    public static float Advance(int rune, bool bold)
    {
        // All ideographs are alike in this, and to measure one is to load it.
        if (rune is >= 0x4E00 and <= 0x9FFF) rune = '中';
        if (_widths.TryGetValue((rune, bold), out float width)) return width;
        using var font = new SKFont(FaceOf(rune, bold), MeasureSize) { LinearMetrics = true, Hinting = SKFontHinting.None };
        return _widths[(rune, bold)] = font.MeasureText(char.ConvertFromUtf32(rune)) / MeasureSize;
    }
}
