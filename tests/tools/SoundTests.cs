/*
 * Builds sounds from small text sources in a temporary folder and checks the faults reported and
 * the wave files made. Write stores a source, SoundBuild.Run turns the sources into files in an
 * output folder, and AssertFault expects it to stop with the path and line of the broken one. The
 * last test looks instead at the built game tables and the clips they name.
 */
using Kestrune.Sound;

namespace Kestrune.Tests.Tools;

public sealed class SoundTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>
    /// Lines count from 1 and include comments. A fault of the effect as a whole, such as a missing
    /// pitch or no sound at all, is reported at its header.
    /// </summary>
    [Theory]
    [InlineData("[hop]\nsine pitch=C4 dekay=50", 2, "dekay")]
    [InlineData("# a hop\n[hop]\nsine pitch=H4", 3, "H4")]
    [InlineData("[hop]\nsine pitch=900>300", 2, "time")]
    [InlineData("[hop]\nharpp pitch=C4", 2, "harpp")]
    [InlineData("[hop]\nsine decay=50", 1, "pitch")]
    [InlineData("[hop]", 1, "silent")]
    [InlineData("[hop]\nnoise\n[hop]\nnoise", 3, "two")]
    public void A_broken_effect_names_its_line(string text, int line, string word) => AssertFault("effects/hops.txt", text, line, word);

    [Theory]
    [InlineData("section a\nchords C | Gx", 2, "Gx")]
    [InlineData("section a\nchords C | G | F\nlead C4 | G4", 3, "fit")]
    [InlineData("section a\nchords C\nlead C4 Q4", 3, "Q4")]
    [InlineData("section a\nchords C\nled C4", 3, "led")]
    public void A_broken_score_names_its_line(string text, int line, string word) =>
        AssertFault("music/tune.txt", $"piece tempo=120\npart lead tone\n{text}\norder a", line + 2, word);

    [Fact]
    public void A_sound_changes_while_a_game_plays_it()
    {
        string output = Path.Combine(_folder, "out");
        Write("instruments.txt", "");
        Write("effects/hops.txt", "[hop]\nsine pitch=C4 decay=50");
        SoundBuild.Run(_folder, output);
        using var played = File.OpenRead(Path.Combine(output, "hop.wav"));
        long length = played.Length;
        Write("effects/hops.txt", "[hop]\nsine pitch=C4 decay=500");
        SoundBuild.Run(_folder, output);
        // The open handle still sees the old file, so the build must have put a new one in its
        // place; writing into the same file would change this length.
        Assert.Equal(length, played.Length);
        Assert.True(new FileInfo(played.Name).Length > length);
    }

    [Fact]
    public void Music_rings_on_over_the_seam_of_its_loop()
    {
        Write("instruments.txt", "[tone]\nsine attack=1 sustain=1 release=400");
        Write("music/tune.txt", "piece tempo=120\npart lead tone room=0.3\nsection a\nchords C\nlead . . A2 -\norder a");

        SoundBuild.Run(_folder, Path.Combine(_folder, "out"));

        byte[] file = File.ReadAllBytes(Path.Combine(_folder, "out", "tune.wav"));
        // Skips the 44 bytes of the header and takes the first of the two 16-bit channels in each
        // frame of 4 bytes.
        short[] left = [.. Enumerable.Range(0, (file.Length - 44) / 4).Select(i => BitConverter.ToInt16(file, 44 + 4 * i))];
        // The largest step between neighbouring samples near the end sets the limit for the step
        // from the last sample to the first, as a bigger jump would click.
        int usual = Enumerable.Range(1, 2000).Max(i => Math.Abs(left[^i] - left[^(i + 1)]));
        Assert.InRange(Math.Abs(left[0] - left[^1]), 0, usual);
        // The start must already be loud, because the last note's ending is carried over to it.
        Assert.InRange(left.Take(2000).Max(), (short)1000, short.MaxValue);
    }

    [Fact]
    public void Every_sound_of_the_tables_has_a_clip()
    {
        var tables = ConfigTables.Load(ConfigPack.ReadBuilt());

        Assert.DoesNotContain(tables.Get<AudioConfigTable>().Rows, row => Assets.FindRaw(row.AudioPath) == null);
    }

    private void AssertFault(string file, string text, int line, string word)
    {
        // The instrument has to exist, or a score would fail at its part line instead of the
        // broken one.
        Write("instruments.txt", "[tone]\nsine");
        Write(file, text);

        var error = Assert.Throws<SourceError>(() => SoundBuild.Run(_folder, Path.Combine(_folder, "out")));

        Assert.StartsWith($"{Path.Combine(_folder, file)}({line})", error.Message);
        Assert.Contains(word, error.Message);
    }

    private void Write(string file, string text)
    {
        string path = Path.Combine(_folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
