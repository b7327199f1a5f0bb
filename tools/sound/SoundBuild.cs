using System.Security.Cryptography;
using System.Text;

namespace Kestrune.Sound;

/// <summary>
/// Makes the sound files of a source folder: "instruments.txt" is what all may play on, each "[name]" in "effects/" becomes
/// name.wav, and each score in "music/" a file of its own name.
/// </summary>
public static class SoundBuild
{
    public static void Run(string source, string output)
    {
        Directory.CreateDirectory(output);
        string instrumentFile = Path.Combine(source, "instruments.txt");
        var instruments = PatchReader.Read(instrumentFile, new Dictionary<string, Patch>()).ToDictionary(patch => patch.Name);

        // A file is up to date when its own source, the instruments and this tool are those it was made with.
        string record = Path.Combine(output, "done");
        HashSet<string> made = File.Exists(record) ? [.. File.ReadLines(record)] : [];
        string basis = typeof(SoundBuild).Module.ModuleVersionId + File.ReadAllText(instrumentFile);

        var jobs = new List<(string Name, string Stamp, Func<float[][]> Render)>();
        foreach (string file in FilesIn(source, "effects"))
        {
            string stamp = Hash(basis + File.ReadAllText(file));
            foreach (Patch patch in PatchReader.ReadEffects(file, instruments))
            {
                if (jobs.Exists(job => job.Name == patch.Name))
                    throw new SourceError(file, patch.Line, $"another file has a [{patch.Name}] too");
                jobs.Add((patch.Name, stamp, () => [Master.Effect(patch)]));
            }
        }
        foreach (string file in FilesIn(source, "music"))
        {
            Score score = ScoreReader.Read(file, instruments);
            string name = Path.GetFileNameWithoutExtension(file);
            if (jobs.Exists(job => job.Name == name)) throw new SourceError(file, 1, $"there is an effect [{name}] too");
            jobs.Add((name, Hash(basis + File.ReadAllText(file)), () => ScorePlayer.Play(score)));
        }

        // Gone while files are half made: a stopped build starts over.
        File.Delete(record);
        Parallel.ForEach(jobs, job =>
        {
            string path = Path.Combine(output, job.Name + ".wav");
            if (!made.Contains($"{job.Name} {job.Stamp}") || !File.Exists(path)) Wav.Write(path, job.Render());
        });
        foreach (string path in Directory.GetFiles(output, "*.wav"))
        {
            if (!jobs.Exists(job => job.Name == Path.GetFileNameWithoutExtension(path))) File.Delete(path);
        }
        File.WriteAllLines(record, jobs.Select(job => $"{job.Name} {job.Stamp}"));
    }

    private static string[] FilesIn(string source, string folder)
    {
        string path = Path.Combine(source, folder);
        return Directory.Exists(path) ? [.. Directory.GetFiles(path, "*.txt").Order(StringComparer.Ordinal)] : [];
    }

    private static string Hash(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)), 0, 8);
}
