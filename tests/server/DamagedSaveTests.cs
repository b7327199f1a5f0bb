/*
 * Plays a few rounds of saves, then damages one file at a time in a copy of the folder and starts
 * the server's store on it twice. Begin makes the key and the settings, and Play adds each saved
 * state to `_states`, whose index serves as the state's number. Damage spoils a file or makes it
 * unreadable, and FaultOf compares key, settings and stored state with what was written. StateIn
 * turns what a store holds back into an index, so a loss can be counted in saves. Faults are
 * gathered and reported together at the end.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Tests.Server;

/// <summary>
/// Whatever a disk does to one file of a save, nobody is locked out, and nobody has lost or won anything that he is not told of.
/// SAVE_DAMAGES=2000 tries more places, SAVE_SEED=7 others.
/// </summary>
public sealed class DamagedSaveTests : StrictTest, IDisposable
{
    /// <summary>
    /// The sizes of a damaged block, which starts at a multiple of its size.
    /// </summary>
    private const int Sector = 512, Page = 4096;

    private static readonly int Damages = Number("SAVE_DAMAGES", 60), Seed = Number("SAVE_SEED", 1);

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    /// <summary>
    /// Supplies all draws in one sequence, so one more draw in Damage changes every damage after
    /// it.
    /// </summary>
    private readonly Random _random = new(Seed);

    /// <summary>All that the player had, after each save.</summary>
    private readonly List<Dictionary<string, string>> _states = [];

    /// <summary>
    /// Set by Begin, which must run before Play; its hash finds the same player in each store.
    /// </summary>
    private string _key = "";

    public void Dispose()
    {
        // PlayerPrefs is static and still points into this folder, so it is pointed elsewhere
        // before the folder goes.
        PlayerPrefs.Open(null);
        Directory.Delete(_folder, true);
    }

    [Fact]
    public void One_damaged_file_locks_nobody_out_and_changes_nobody_unnoticed()
    {
        AllowError("The settings can't be read");
        string played = Path.Combine(_folder, "played"), closed = Path.Combine(_folder, "closed"), killed = Path.Combine(_folder, "killed");
        Begin(played);
        Play(played, () => { });
        // Copied while the store is still open, so the files are as a killed server leaves them.
        Play(played, atTheEnd: () => CopyFolder(played, killed));
        // Two rounds of five saves give the states 0 to 9, so this is 9; the closed copy has a
        // third round and ends at 14.
        int newestOfKilled = _states.Count - 1;
        Play(played, () => { });
        CopyFolder(played, closed);

        List<string> faults = [];
        for (int i = 0; i < Damages; i++)
        {
            bool isKilled = i % 2 == 0;
            string folder = Path.Combine(_folder, "damaged");
            CopyFolder(isKilled ? killed : closed, folder);
            // Empty files have no byte to damage and are left out; the order keeps the choice of a
            // file the same in each run.
            string[] files = [.. Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Where(file => new FileInfo(file).Length > 0).Order()];
            // Halving `i` gives a killed and a closed copy the same place in their lists: 0 and 1
            // take the first file, 2 and 3 the second.
            string file = files[i / 2 % files.Length], damage = "";
            try
            {
                // The damage lasts through both starts in FaultOf and ends before the folder is
                // deleted. `using` accepts the null of a damage that lies in the file itself.
                using (Damage(file, ref damage, out bool passes))
                    if (FaultOf(folder, isKilled ? newestOfKilled : _states.Count - 1, passes) is { } fault) Add(fault);
            }
            catch (Exception e) when (e is not Xunit.Sdk.XunitException)
            {
                Add(e.ToString());
            }
            // CopyFolder only adds and overwrites, so a file left here would turn up in the next
            // copy.
            Directory.Delete(folder, true);

            void Add(string fault) =>
                faults.Add($"{i}: {(isKilled ? "killed" : "closed")}, {Path.GetRelativePath(folder, file)}, {damage}: {fault}");
        }
        Assert.True(faults.Count == 0, $"{faults.Count} of {Damages}:\n{string.Join('\n', faults)}");
    }

    private static int Number(string variable, int usual) =>
        int.TryParse(Environment.GetEnvironmentVariable(variable), out int number) ? number : usual;

    private void Begin(string folder)
    {
        _key = new KeyRing(folder).Make("");
        PlayerPrefs.Open(Path.Combine(folder, "settings.json"));
        PlayerPrefs.SetFloat("volume", 0.25f);
        PlayerPrefs.SetInt("auto", 1);
    }

    /// <summary>Some saves, of which each changes two parts that belong together.</summary>
    private void Play(string folder, Action atTheEnd)
    {
        using var store = new Store(UserFolder.OfServer(folder));
        long player = store.FindOrCreate(Secret.Hash(_key), 0).Id;
        long login = store.Open(player, []);
        for (int i = 0; i < 5; i++)
        {
            var state = Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "server", "saved"))
                .ToDictionary(file => Path.GetFileNameWithoutExtension(file), File.ReadAllText);
            // State 7 has 7 diamonds and 7 of the item, so a save stored by half, with 7 and 6,
            // matches no state.
            state["Profile"] = $$"""{"Diamonds":{{_states.Count}}}""";
            state["Bag"] = $$$"""{"Items":{"90003":{{{_states.Count}}}},"$version":1}""";
            // The first save of a round sends all parts, later ones just those that changed.
            // Testing `i == 0` first also keeps `_states[^1]` from being read while the list is
            // empty.
            Assert.True(store.Save(player, login, [.. state.Where(part => i == 0 || part.Value != _states[^1][part.Key])]));
            _states.Add(state);
        }
        atTheEnd();
    }

    /// <returns>Ends the damage, if it is one of the disk and not of the file.</returns>
    private IDisposable? Damage(string file, ref string damage, out bool passes)
    {
        passes = false;
        byte[] bytes = File.ReadAllBytes(file);
        // Rounds down to the block's start: byte 5000 with size 4096 gives 4096. The range then
        // ends with the file if that comes before the block's end.
        int length = bytes.Length, size = _random.Next(2) == 0 ? Sector : Page, at = _random.Next(length), start = at / size * size;
        var range = bytes.AsSpan(start, Math.Min(size, length - start));
        switch (_random.Next(6))
        {
            case 0:
                int bit = _random.Next(8);
                damage = $"bit {bit} of byte {at}";
                bytes[at] ^= (byte)(1 << bit);
                break;
            case 1:
                damage = $"cut off at {at} of {length}";
                // `at` is less than the length, so at least one byte goes; 0 leaves an empty file.
                bytes = bytes[..at];
                break;
            case 2:
                damage = $"{size} bytes wiped at {start}";
                range.Clear();
                break;
            case 3:
                damage = $"{size} bytes of something else at {start}";
                _random.NextBytes(range);
                break;
            // BadSector works inside the database's own reads, so other files fall through to the
            // default case, which they get for both 4 and 5.
            case 4 when file.Contains("players.db"):
                int milliseconds = _random.Next(100);
                damage = $"{size} bytes unreadable at {start} for {milliseconds} ms";
                passes = true;
                return new BadSector(file, start, size, TimeSpan.FromMilliseconds(milliseconds));
            default:
                damage = $"{size} bytes unreadable at {start}";
                if (file.Contains("players.db")) return new BadSector(file, start, size);
                File.Delete(file);
                File.CreateSymbolicLink(file, "/proc/self/mem");  // its first byte can never be read
                // Must not reach the write below, which would go through the link instead of to a
                // file.
                return null;
        }
        File.WriteAllBytes(file, bytes);
        return null;
    }

    /// <summary>What a player would not forgive in the next two starts.</summary>
    private string? FaultOf(string folder, int newest, bool passes)
    {
        var keys = new KeyRing(folder);
        if (keys.Find("") != _key) return "the key is lost";
        // A damaged key ring must not hand a key to a name it never had.
        if (keys.Find("somebody new") != null) return "a key for somebody new";
        PlayerPrefs.Open(Path.Combine(folder, "settings.json"));
        if ((PlayerPrefs.GetFloat("volume"), PlayerPrefs.GetInt("auto")) != (0.25f, 1)) return "the settings have changed";

        int state;
        bool isTold;
        using (var store = new Store(UserFolder.OfServer(folder), passes ? null : TimeSpan.FromMilliseconds(20)))
        {
            state = StateIn(store);
            if (state < 0) return "he has what he never had";
            // Read after StateIn, so that it includes what opening the player brought to light.
            isTold = store.Repair != null;
            // A failure that passes may cost nothing at all, not even a loss that is told. With
            // lasting damage, falling from 14 to 12 is allowed if Repair says so.
            if (passes && (isTold || state < newest)) return $"what passes has cost {newest - state} saves: {store.Repair}";
            if (state < newest && !isTold) return $"he has lost {newest - state} saves and is not told";
        }
        // Opened after the first store is closed, to see that its repair lasts: the state must be
        // the same and a loss already told must not be told again.
        using var next = new Store(UserFolder.OfServer(folder));
        if (isTold && next.Repair != null) return $"he is told again: {next.Repair}";
        return StateIn(next) == state ? null : "the second start finds another state";
    }

    private int StateIn(Store store)
    {
        var (player, _, _) = store.FindOrCreate(Secret.Hash(_key), 0);
        Dictionary<string, string> parts = [];
        long login = store.Open(player, parts);
        // Saves one part back as it was: the player must still be able to save, while his state
        // stays the same for the comparison and the next start.
        Assert.True(store.Save(player, login, [.. parts.Take(1)]));
        // Gives -1 if no state fits. The counts are compared too, so a part too many is noticed as
        // well as a missing one.
        return _states.FindIndex(state => state.Count == parts.Count && state.All(part => parts.GetValueOrDefault(part.Key) == part.Value));
    }

    private static void CopyFolder(string from, string to)
    {
        // Goes by files and makes their folders on the way, so an empty folder is not copied.
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            // Another program may have it open.
            using var source = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            using var target = File.Create(copy);
            source.CopyTo(target);
        }
    }
}
