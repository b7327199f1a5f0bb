using System.Collections.Concurrent;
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
public sealed class PictureLibrary
{
    private readonly ConcurrentDictionary<string, Lazy<Picture?>> _pictures = new();
    private readonly ConcurrentDictionary<string, string> _rootTags = new();
    private readonly Lazy<IconRecipes> _recipes;
    private readonly Lazy<FigureLibrary> _figures;

    public PictureLibrary(string folder)
    {
        Folder = folder;
        _recipes = new(() => IconRecipes.ReadFolder(Path.Combine(folder, "icons")));
        _figures = new(() => new FigureLibrary(Path.GetFullPath(Path.Combine(folder, "..", "figures")), this));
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

        string root = _rootTags.GetOrAdd(path, static file => SvgText.RootOf(File.ReadAllText(file)));
        int query = key.IndexOf('?');
        var drawing = new Lazy<SKPicture>(() =>
        {
            string text = File.ReadAllText(path);
            // Disposing the reader would dispose the drawing, too; both live as long as the library.
            return new SKSvg().FromSvg(query < 0 ? text : SvgText.Repaint(text, key[(query + 1)..]))
                ?? throw new InvalidDataException($"{path}: not a picture");
        });

        float[] size = SvgText.Numbers(root, "width").Concat(SvgText.Numbers(root, "height")).ToArray();
        if (size.Length != 2) size = [drawing.Value.CullRect.Width, drawing.Value.CullRect.Height];
        float[] slice = SvgText.Numbers(root, "data-slice");
        float[] pivot = SvgText.Numbers(root, "data-pivot");
        return new Picture(key, drawing, size[0], size[1])
        {
            Slice = slice.Length == 4 ? new Insets(slice[0], slice[1], slice[2], slice[3]) : default,
            Pivot = pivot.Length == 2 ? new SKPoint(pivot[0], pivot[1]) : new SKPoint(size[0] / 2, size[1] / 2),
            Colours = SvgText.DeclaredColours(root).Keys,
        };
    }
}
