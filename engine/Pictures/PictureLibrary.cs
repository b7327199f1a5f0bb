using System.Collections.Concurrent;
using System.Globalization;
using System.Text.RegularExpressions;
using SkiaSharp;
using Svg.Skia;

namespace Kestrune.Engine;

/// <summary>
/// Finds pictures by key in a folder of SVG files. "Folder/name" and "Folder[name]" both mean Folder/name.svg.
/// A key may end in "?colour=#rrggbb&amp;..." to repaint the colours that the file declares.
/// "line=0.5" halves the outlines, for a picture that is shown larger than it was drawn.
/// A key without a file may have a recipe, which puts a picture together from shapes (see <see cref="IconRecipes"/>),
/// "Portrait[Partner_40001]" is a figure of the cast, standing still, and "Bust[Hero_100001_Kai]" its head and shoulders.
/// Safe to call from several threads.
/// </summary>
public sealed partial class PictureLibrary
{
    private readonly ConcurrentDictionary<string, Lazy<Picture?>> _pictures = new();
    private readonly ConcurrentDictionary<string, string> _rootTags = new();
    private readonly Lazy<IconRecipes> _recipes;
    private readonly Lazy<FigureLibrary> _figures;

    public PictureLibrary(string folder)
    {
        Folder = folder;
        _recipes = new(() => IconRecipes.ReadFolder(Path.Combine(folder, "icons")));
        _figures = new(() => new FigureLibrary(Path.Combine(folder, "..", "figures"), this));
    }

    public string Folder { get; }

    /// <summary>The figures that are drawn with these pictures; their lists lie in the folder beside.</summary>
    public FigureLibrary Figures => _figures.Value;

    /// <summary>The picture, or none when no file has this key.</summary>
    public Picture? Find(string key) => _pictures.GetOrAdd(key, k => new Lazy<Picture?>(() => Read(k))).Value;

    /// <summary>Whether <see cref="Find"/> would answer at once.</summary>
    public bool HasRead(string key) => _pictures.TryGetValue(key, out Lazy<Picture?>? picture) && picture.IsValueCreated;

    /// <summary>The keys of the icons that are put together, as their recipes write them.</summary>
    public IEnumerable<string> IconKeys => _recipes.Value.Keys;

    /// <summary>The SVG file that a key names, whether it exists or not.</summary>
    public string PathOf(string key)
    {
        int query = key.IndexOf('?');
        string name = query < 0 ? key : key[..query];
        return Path.Combine(Folder, name.Replace('[', '/').TrimEnd(']') + ".svg");
    }

    /// <summary>The keys of all pictures in a folder ("UIAssets/Atlas/Common") and below it, drawn or put together.</summary>
    public IEnumerable<string> KeysUnder(string place)
    {
        string path = Path.Combine(Folder, place);
        IEnumerable<string> files = Directory.Exists(path)
            ? Directory.EnumerateFiles(path, "*.svg", SearchOption.AllDirectories)
                .Select(f => Path.ChangeExtension(Path.GetRelativePath(Folder, f), null).Replace('\\', '/'))
            : [];
        string prefix = place == "" ? "" : place.TrimEnd('/') + "/";
        IEnumerable<string> recipes = _recipes.Value.Names.Where(name => name.StartsWith(prefix, StringComparison.Ordinal));
        return files.Concat(recipes).Order(StringComparer.Ordinal);
    }

    private Picture? Read(string key)
    {
        string path = PathOf(key);
        if (!File.Exists(path))
            return key.Split('[', ']') switch
            {
                ["Portrait", var name, ""] => Figures.FindByName(name) is { } figure ? Portrait.Draw(key, figure) : null,
                ["Bust", var name, ""] => Figures.FindByName(name) is { } figure ? Portrait.DrawBust(key, figure) : null,
                _ => _recipes.Value.Compose(key, this),
            };

        string root = _rootTags.GetOrAdd(path, static file => RootTag().Match(File.ReadAllText(file)).Value);
        int query = key.IndexOf('?');
        var drawing = new Lazy<SKPicture>(() =>
        {
            string text = File.ReadAllText(path);
            // Disposing the reader would dispose the drawing, too; both live as long as the library.
            return new SKSvg().FromSvg(query < 0 ? text : Repaint(text, key[(query + 1)..]))
                ?? throw new InvalidDataException($"{path}: not a picture");
        });

        float[] size = Numbers(root, "width").Concat(Numbers(root, "height")).ToArray();
        if (size.Length != 2) size = [drawing.Value.CullRect.Width, drawing.Value.CullRect.Height];
        float[] slice = Numbers(root, "data-slice");
        float[] pivot = Numbers(root, "data-pivot");
        return new Picture(key, drawing, size[0], size[1])
        {
            Slice = slice.Length == 4 ? new Insets(slice[0], slice[1], slice[2], slice[3]) : default,
            Pivot = pivot.Length == 2 ? new SKPoint(pivot[0], pivot[1]) : new SKPoint(size[0] / 2, size[1] / 2),
            Colours = DeclaredColours(root).Keys,
        };
    }

    /// <summary>
    /// Replaces declared colours. "skin-dark" and "skin-light" follow "skin" by themselves, at the distance
    /// they have in the file, so that a line of data names one colour and gets the shading with it.
    /// </summary>
    private static string Repaint(string text, string query)
    {
        Dictionary<string, string> declared = DeclaredColours(RootTag().Match(text).Value);
        var wanted = new Dictionary<string, string>();
        foreach (string pair in query.Split('&', StringSplitOptions.RemoveEmptyEntries))
            wanted[pair[..pair.IndexOf('=')]] = pair[(pair.IndexOf('=') + 1)..];

        if (wanted.TryGetValue("line", out string? weight))
        {
            float factor = float.Parse(weight, CultureInfo.InvariantCulture);
            text = StrokeWidth().Replace(text, match =>
            {
                float width = float.Parse(match.Value, CultureInfo.InvariantCulture) * factor;
                return width.ToString("0.##", CultureInfo.InvariantCulture);
            });
        }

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

    private static Dictionary<string, string> DeclaredColours(string root) =>
        Attribute(root, "data-colours").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
            .ToDictionary(pair => pair[..pair.IndexOf(':')], pair => pair[(pair.IndexOf(':') + 1)..]);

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

    private static float[] Numbers(string tag, string name) =>
        Attribute(tag, name).Split([' ', ','], StringSplitOptions.RemoveEmptyEntries)
            .Select(n => float.Parse(n.Replace("px", ""), CultureInfo.InvariantCulture)).ToArray();

    [GeneratedRegex(@"<svg\b[^>]*>")]
    private static partial Regex RootTag();

    [GeneratedRegex(@"\s([\w:-]+)\s*=\s*[""']([^""']*)[""']")]
    private static partial Regex AnyAttribute();

    [GeneratedRegex("(?<=stroke-width=\")[0-9.]+")]
    private static partial Regex StrokeWidth();

    [GeneratedRegex(@"#[0-9a-fA-F]{6}\b")]
    private static partial Regex HexColour();
}
