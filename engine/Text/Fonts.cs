using System.Collections.Concurrent;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>The faces of the interface and the widths of their characters, the same with and without a window.</summary>
public static class Fonts
{
    private const float MeasureSize = 100;

    /// <summary>A letter that Chinese fonts have, and those of the neighbours lack.</summary>
    private const int Sample = '战';

    private static readonly string[] _families =
        ["Noto Sans CJK SC", "Noto Sans SC", "Source Han Sans SC", "Microsoft YaHei", "PingFang SC", "WenQuanYi Micro Hei"];
    private static readonly SKFontManager _library = SKFontManager.Default;
    private static readonly Dictionary<(int Rune, bool Bold), float> _widths = [];
    private static readonly ConcurrentDictionary<(int Rune, bool Bold), SKTypeface> _faces = [];

    private static readonly SKTypeface _regular = Load(bold: false, "sans-serif");
    private static readonly SKTypeface _bold = Load(bold: true, _regular.FamilyName);

    /// <summary>The share of a line above its baseline, and the height of a line, in font sizes.</summary>
    public const float Ascent = 0.96f, LineHeight = 1.22f;

    /// <summary>False where no font can write the interface.</summary>
    public static bool HaveChinese => CanWrite(_regular, Sample);

    /// <summary>Opening the faces takes half a second, which a worker may spend while the window opens.</summary>
    public static void Prepare() => _ = HaveChinese;

    /// <summary>From any thread.</summary>
    public static SKTypeface FaceOf(int rune, bool bold)
    {
        SKTypeface face = bold ? _bold : _regular;
        if (!_faces.TryGetValue((rune, bold), out SKTypeface? other))
        {
            using var font = new SKFont(face);
            _faces[(rune, bold)] = other = font.ContainsGlyph(rune) ? face : Find(rune, bold, face.FamilyName) ?? face;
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

    // Only who lacks the game's own face waits for a search.
    private static SKTypeface Load(bool bold, string otherwise) => FindPublished(bold)
        ?? _library.MatchFamily(_families[0], StyleOf(bold))
        ?? Find(Sample, bold, otherwise)
        ?? _library.FontFamilies.Select(family => _library.MatchFamily(family)).FirstOrDefault(face => CanWrite(face, Sample))
        ?? SKTypeface.Default;

    /// <summary>A published game brings its faces along.</summary>
    private static SKTypeface? FindPublished(bool bold)
    {
        string file = Path.Combine(ContentFolder.Sources, "fonts", bold ? "NotoSansCJK-Bold.ttc" : "NotoSansCJK-Regular.ttc");
        for (int i = 0; SKTypeface.FromFile(file, i) is { } face; i++)
            if (face.FamilyName == _families[0]) return face;
        return null;
    }

    /// <summary>The machine's best face for a character: one of the game's own, else of the family that is named, else any.</summary>
    private static SKTypeface? Find(int rune, bool bold, string otherwise)
    {
        // A bare dash begins a size there, and what follows would be lost.
        string named = otherwise.Replace("-", @"\-");
        string pattern = $"{string.Join(',', _families)},{named}:lang=zh-cn:charset={rune:x}{(bold ? ":bold" : "")}";
        SKFontStyle style = StyleOf(bold);
        IEnumerable<SKTypeface?> faces = FontService.Match(pattern) is { } nearest ? [nearest]
            : _families.Select(family => _library.MatchFamily(family, style)).Append(_library.MatchCharacter(null, style, ["zh"], rune));
        return faces.FirstOrDefault(face => CanWrite(face, rune));
    }

    private static SKFontStyle StyleOf(bool bold) => bold ? SKFontStyle.Bold : SKFontStyle.Normal;

    /// <summary>Some faces know a character only as a picture, which cannot be outlined.</summary>
    private static bool CanWrite(SKTypeface? face, int rune)
    {
        if (face == null) return false;
        using var font = new SKFont(face, MeasureSize);
        using SKPath? path = font.ContainsGlyph(rune) ? font.GetTextPath(char.ConvertFromUtf32(rune)) : null;
        return path is { IsEmpty: false };
    }
}
