using System.Globalization;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>Reads and repaints an SVG file as plain text, which is much quicker than making a drawing of it.</summary>
internal static partial class SvgText
{
    /// <summary>The opening tag, whose attributes tell size, slice, pivot and colours.</summary>
    public static string RootOf(string text) => RootTag().Match(text).Value;

    /// <summary>
    /// Replaces declared colours. "skin-dark" and "skin-light" follow "skin" by themselves, at the distance
    /// they have in the file, so that a line of data names one colour and gets the shading with it.
    /// </summary>
    public static string Repaint(string text, string query)
    {
        Dictionary<string, string> declared = DeclaredColours(RootOf(text));
        var wanted = new Dictionary<string, string>();
        foreach (string pair in query.Split('&', StringSplitOptions.RemoveEmptyEntries))
            wanted[pair[..pair.IndexOf('=')]] = pair[(pair.IndexOf('=') + 1)..];

        if (wanted.TryGetValue("line", out string? weight)) text = ScaleOutlines(text, Number(weight));

        var swaps = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach ((string name, string old) in declared)
        {
            if (wanted.TryGetValue(name, out string? colour))
                swaps[old] = colour;
            else if (name.LastIndexOf('-') is > 0 and var dash && wanted.TryGetValue(name[..dash], out string? main)
                     && declared.TryGetValue(name[..dash], out string? oldMain))
                swaps[old] = Shift(main, SKColor.Parse(oldMain), SKColor.Parse(old));
        }

        // One pass over all literals: a new colour that equals another old one must not be replaced again.
        return swaps.Count == 0 ? text : HexColour().Replace(text, m => swaps.GetValueOrDefault(m.Value, m.Value));
    }

    public static Dictionary<string, string> DeclaredColours(string root) =>
        Attribute(root, "data-colours").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
            .ToDictionary(pair => pair[..pair.IndexOf(':')], pair => pair[(pair.IndexOf(':') + 1)..]);

    private static string ScaleOutlines(string text, float factor) =>
        StrokeWidth().Replace(text, width => (Number(width.Value) * factor).ToString("0.##", CultureInfo.InvariantCulture));

    /// <summary>The shade that stands to a new colour as the old shade stood to the old one.</summary>
    private static string Shift(string colour, SKColor oldMain, SKColor oldShade)
    {
        SKColor main = SKColor.Parse(colour);
        main.ToHsl(out float h, out float s, out float l);
        oldMain.ToHsl(out float h0, out float s0, out float l0);
        oldShade.ToHsl(out float h1, out float s1, out float l1);
        // A muted shade stays in proportion, or the shade of a dull colour would turn grey.
        float saturation = s1 < s0 ? s * s1 / s0 : Math.Min(100, s + s1 - s0);
        var shade = SKColor.FromHsl((h + h1 - h0 + 360) % 360, saturation,
            l0 > 0 ? Math.Clamp(l * l1 / l0, 0, 100) : l1);
        return $"#{shade.Red:x2}{shade.Green:x2}{shade.Blue:x2}";
    }

    private static string Attribute(string tag, string name) =>
        AnyAttribute().Matches(tag).FirstOrDefault(match => match.Groups[1].ValueSpan.SequenceEqual(name))?.Groups[2].Value ?? "";

    public static float[] Numbers(string tag, string name) =>
        Attribute(tag, name).Split([' ', ','], StringSplitOptions.RemoveEmptyEntries)
            .Select(n => Number(n.Replace("px", ""))).ToArray();

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"<svg\b[^>]*>")]
    private static partial Regex RootTag();

    [GeneratedRegex(@"\s([\w:-]+)\s*=\s*[""']([^""']*)[""']")]
    private static partial Regex AnyAttribute();

    [GeneratedRegex("(?<=stroke-width=\")[0-9.]+")]
    private static partial Regex StrokeWidth();

    [GeneratedRegex(@"#[0-9a-fA-F]{6}\b")]
    private static partial Regex HexColour();
}
