using System.Security.Cryptography;
using System.Text;

namespace Kestrune.Sound;

/// <summary>
/// Makes the sound files of a source folder: "instruments.txt" is what all may play on, each "[name]" in "effects/" becomes
/// name.wav, and each score in "music/" a file of its own name.
/// </summary>
public static class SoundBuild
{
    /// <param name="Stamp">Changes with the sound's own source, the instruments and this tool.</param>
    private sealed record Job(string Name, string Stamp, Func<float[][]> Render)
    {
        public string Receipt => $"{Name} {Stamp}";
    }

    public static void Run(string source, string output)
    {
        Directory.CreateDirectory(output);
        List<Job> jobs = ReadJobs(source);
        string receipts = Path.Combine(output, "done");
        HashSet<string> made = File.Exists(receipts) ? [.. File.ReadLines(receipts)] : [];

        // Gone while files are half made: a stopped build starts over.
        File.Delete(receipts);
        Parallel.ForEach(jobs, job =>
        {
            string path = Path.Combine(output, job.Name + ".wav");
            if (made.Contains(job.Receipt) && File.Exists(path)) return;

            // A game that plays meanwhile reads on in the earlier file.
            string fresh = path + ".new";
            Wav.Write(fresh, job.Render());
            File.Move(fresh, path, overwrite: true);
        });
        foreach (string path in Directory.GetFiles(output, "*.wav"))
        {
            if (!jobs.Exists(job => job.Name == Path.GetFileNameWithoutExtension(path))) File.Delete(path);
        }
        File.WriteAllLines(receipts, jobs.Select(job => job.Receipt));
    }

    private static List<Job> ReadJobs(string source)
    {
        string instrumentFile = Path.Combine(source, "instruments.txt");
        var instruments = PatchReader.Read(instrumentFile, new Dictionary<string, Patch>()).ToDictionary(patch => patch.Name);
        string basis = typeof(SoundBuild).Module.ModuleVersionId + File.ReadAllText(instrumentFile);

        List<Job> jobs = [];
        foreach (string file in FilesIn(source, "effects"))
        {
            string stamp = Hash(basis + File.ReadAllText(file));
            foreach (Patch patch in PatchReader.ReadEffects(file, instruments))
            {
                if (jobs.Exists(job => job.Name == patch.Name))
                    throw new SourceError(file, patch.Line, $"another file has a [{patch.Name}] too");
                jobs.Add(new Job(patch.Name, stamp, () => [Master.Effect(patch)]));
            }
        }
        foreach (string file in FilesIn(source, "music"))
        {
            Score score = ScoreReader.Read(file, instruments);
            string name = Path.GetFileNameWithoutExtension(file);
            if (jobs.Exists(job => job.Name == name)) throw new SourceError(file, 1, $"there is an effect [{name}] too");
            jobs.Add(new Job(name, Hash(basis + File.ReadAllText(file)), () => ScorePlayer.Play(score)));
        }
        return jobs;
    }

    private static string[] FilesIn(string source, string folder)
    {
        string path = Path.Combine(source, folder);
        return Directory.Exists(path) ? [.. Directory.GetFiles(path, "*.txt").Order(StringComparer.Ordinal)] : [];
    }

    private static string Hash(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)), 0, 8);
}
