/*
 * Checks that recipes in text files turn SVG shapes into pictures, and that the pictures of the
 * game can be found and drawn. The first tests write small shapes and recipes into a temporary
 * folder of their own and open a PictureLibrary on it. The last two read the real content folders
 * and go through all keys, gathering what fails before they assert.
 */
using System.Text;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Kestrune.Tests.Engine;

public sealed partial class PictureLibraryTests : IDisposable
{
    /// <summary>
    /// xUnit makes an instance for each case and disposes it afterwards, so no case finds the
    /// pictures of another.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("pictures").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void An_icon_is_put_together_from_repainted_and_placed_shapes()
    {
        Write("shapes/block.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" width="64" height="64" data-colours="main:#ff0000">
              <path d="M0 0H64V64H0Z" fill="#ff0000"/>
            </svg>
            """);
        Write("icons/test.txt", """
            # a comment
            Atlas/Item[1] = block + block main=#0000ff x=32 y=-32 size=0.5
            """);

        // The recipe says "Item[1]" and the search "Item/1": both spellings lead to the same
        // picture.
        Picture icon = new PictureLibrary(_folder).Find("Atlas/Item/1")!;
        using SKBitmap pixels = icon.Rasterise(1);

        Assert.Equal(128, icon.Width);
        // The icon is 128 wide and offsets count from its middle. The red block of 64 covers 32 to
        // 96 both ways. The blue one has half the size and its middle at (96, 32), so it covers 80
        // to 112 across and 16 to 48 down, and leaves (64, 64) red.
        Assert.Equal(SKColors.Red, pixels.GetPixel(64, 64));
        Assert.Equal(SKColors.Blue, pixels.GetPixel(96, 32)); // up and to the right of the middle
        Assert.Equal(0, pixels.GetPixel(10, 10).Alpha);
    }

    [Theory]
    [InlineData("Atlas/Item[1] block")]                             // no recipe
    [InlineData("Atlas/Item[1] = block\nAtlas/Item/1 = block")]     // the same picture twice
    public void A_bad_line_is_named(string text)
    {
        Write("icons/test.txt", "# first line\n" + text);

        var fault = Assert.Throws<InvalidDataException>(() => new PictureLibrary(_folder).Find("Atlas/Item[1]"));

        Assert.Contains($"test.txt:{text.Split('\n').Length + 1}", fault.Message);
    }

    [Fact]
    public void Every_picture_of_the_game_can_be_drawn()
    {
        var library = new PictureLibrary(Path.Combine(ContentFolder.Sources, "pictures"));
        var faults = new List<string>();
        foreach (string key in library.KeysUnder(""))
            try
            {
                // The pattern also fails on null, so a key that finds nothing is listed here as
                // well.
                if (library.Find(key) is not { Width: > 0, Height: > 0 } picture)
                    faults.Add($"{key}: no size");
                else if (picture.Slice.Left + picture.Slice.Right > picture.Width
                    || picture.Slice.Top + picture.Slice.Bottom > picture.Height)
                    faults.Add($"{key}: its borders overlap");
                else if (picture.Drawing.CullRect.IsEmpty)
                    faults.Add($"{key}: nothing drawn");
            }
            catch (Exception e)
            {
                // Gathered instead of thrown, so one run names all the bad pictures.
                faults.Add($"{key}: {e.Message}");
            }

        Assert.Empty(faults);
    }

    [Fact]
    public void Every_picture_that_a_row_or_a_template_names_exists()
    {
        var library = new PictureLibrary(Path.Combine(ContentFolder.Sources, "pictures"));
        // The whole pack is read as one text, since the pattern picks out the keys wherever they
        // stand.
        string rows = Encoding.UTF8.GetString(File.ReadAllBytes(Path.Combine(ContentFolder.Built, "config.pack")));
        IEnumerable<string> templates = Directory.EnumerateFiles(Path.Combine(ContentFolder.Sources, "templates"), "*.xml",
            SearchOption.AllDirectories)
            .Select(File.ReadAllText);

        List<string> keys = templates.Prepend(rows).SelectMany(text => Key().Matches(text)).Select(match => match.Value).Distinct()
            .ToList();

        // Guards the next line, which would also pass if the pattern had found no keys at all.
        Assert.Contains("UIAssets/Atlas/Item[90001]", keys);
        Assert.DoesNotContain(keys, key => library.Find(key) == null);
    }

    /// <summary>
    /// Matches a single name right under Atlas with one part in brackets, as in
    /// "UIAssets/Atlas/Item[90001]"; a path with further folders is not matched.
    /// </summary>
    [GeneratedRegex(@"UIAssets/Atlas/\w+\[\w+\]")]
    private static partial Regex Key();

    private void Write(string name, string text)
    {
        string path = Path.Combine(_folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
