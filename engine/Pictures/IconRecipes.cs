using System.Globalization;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>
/// Icons put together from shapes, one line of text an icon:
/// <code>UIAssets/Atlas/Item[10001] = rays main=#ffbe3b + sword main=#8edcff turn=20</code>
/// Each layer names a picture under shapes/, a figure as Portrait[name] or any other picture by its key, and may repaint
/// its declared colours. "x" and "y" move it (in units, y downwards), "size" scales and "turn" rotates it about the
/// middle, "flip=1" mirrors it, "inside=1" cuts it along the inside of an item frame, and "outlined=1" draws a white line
/// around it.
/// A line that starts with # is a comment.
/// </summary>
public sealed class IconRecipes
{
    /// <summary>Icons and their shapes are drawn on a square of this size.</summary>
    public const float Size = 128;

    private static readonly string[] _placement = ["x", "y", "size", "turn", "flip", "inside", "outlined"];

    private readonly Dictionary<string, (string Place, string Recipe)> _lines = [];

    public IEnumerable<string> Names => _lines.Keys;

    /// <summary>The same as the lines write them, which is how the game asks for them.</summary>
    public List<string> Keys { get; } = [];

    /// <summary>Reads every text file of a folder; a folder that is not there holds no recipes.</summary>
    public static IconRecipes ReadFolder(string folder)
    {
        var recipes = new IconRecipes();
        if (!Directory.Exists(folder)) return recipes;

        foreach (string file in Directory.EnumerateFiles(folder, "*.txt").Order(StringComparer.Ordinal))
        {
            int number = 0;
            foreach (string line in File.ReadLines(file))
            {
                number++;
                if (string.IsNullOrWhiteSpace(line) || line.StartsWith('#')) continue;

                string[] sides = line.Split('=', 2, StringSplitOptions.TrimEntries);
                if (sides.Length != 2 || !recipes._lines.TryAdd(NameOf(sides[0]), ($"{file}:{number}", sides[1])))
                    throw new InvalidDataException($"{file}:{number}: expected KEY = SHAPE + SHAPE, each key once");
                recipes.Keys.Add(sides[0]);
            }
        }
        return recipes;
    }

    /// <summary>The icon with this key, or none when no line names it.</summary>
    public Picture? Compose(string key, PictureLibrary library)
    {
        if (!_lines.TryGetValue(NameOf(key), out var line)) return null;

        List<Action<SKCanvas>> layers = [.. line.Recipe.Split(" + ").Select(layer => ReadLayer(line.Place, layer, library))];
        return new Picture(key, canvas => layers.ForEach(draw => draw(canvas)), Size, Size);
    }

    /// <summary>Finds the faults of a layer at once, and leaves the drawing for later.</summary>
    private static Action<SKCanvas> ReadLayer(string place, string layer, PictureLibrary library)
    {
        string[] words = layer.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new Dictionary<string, float>();
        var colours = new List<string>();
        foreach (string word in words.Skip(1))
        {
            string[] pair = word.Split('=');
            if (pair.Length != 2) throw new InvalidDataException($"{place}: \"{word}\" is not NAME=VALUE");
            if (_placement.Contains(pair[0]))
                numbers[pair[0]] = float.Parse(pair[1], CultureInfo.InvariantCulture);
            else
                colours.Add(word);
        }

        bool isPortrait = words[0].StartsWith("Portrait[", StringComparison.Ordinal);
        string shapeKey = (words[0].Contains('[') ? "" : "shapes/") + words[0] + (colours.Count > 0 ? "?" + string.Join('&', colours) : "");
        Picture shape = library.Find(shapeKey) ?? throw new InvalidDataException($"{place}: there is no {shapeKey}");

        // Figures come in all sizes; on an icon they fill the frame alike.
        float size = numbers.GetValueOrDefault("size", 1) * (isPortrait ? Size * 0.82f / Math.Max(shape.Width, shape.Height) : 1);
        return canvas => DrawLayer(canvas, shape, size, numbers);
    }

    private static void DrawLayer(SKCanvas canvas, Picture shape, float size, Dictionary<string, float> numbers)
    {
        canvas.Save();
        if (numbers.GetValueOrDefault("inside") != 0)
        {
            using var frame = new SKRoundRect(new SKRect(12, 11, Size - 12, Size - 16), 16);
            canvas.ClipRoundRect(frame, antialias: true);
        }
        canvas.Translate(Size / 2 + numbers.GetValueOrDefault("x"), Size / 2 + numbers.GetValueOrDefault("y"));
        canvas.RotateDegrees(numbers.GetValueOrDefault("turn"));
        canvas.Scale(numbers.GetValueOrDefault("flip") != 0 ? -size : size, size);
        canvas.Translate(-shape.Width / 2, -shape.Height / 2);
        if (numbers.GetValueOrDefault("outlined") != 0) canvas.DrawPicture(Rim.Of(shape).Drawing, -Rim.Reach, -Rim.Reach);
        canvas.DrawPicture(shape.Drawing);
        canvas.Restore();
    }

    // "Atlas[name]" and "Atlas/name" are the same picture.
    private static string NameOf(string key) => key.Replace('[', '/').TrimEnd(']');
}
