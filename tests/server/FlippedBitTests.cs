/*
 * Saves the same parts for two tokens in one store, then for each flip copies that store's folder,
 * inverts one bit of players.db in the copy and opens it with a new store. Both tokens must get
 * back all that was saved. A difference or an IOException is noted with its place, and the one
 * assertion at the end shows them together.
 */
namespace Kestrune.Tests.Server;

/// <summary>A disk that forgets a single bit changes nobody's player. BIT_FLIPS=1000 tries more places.</summary>
public sealed class FlippedBitTests : IDisposable
{
    private static readonly byte[][] Tokens = [[1], [2]];

    /// <summary>
    /// A value that is missing or not a number falls back to 50 flips.
    /// </summary>
    private static readonly int Flips = int.TryParse(Environment.GetEnvironmentVariable("BIT_FLIPS"), out int flips) ? flips : 50;

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void Whoever_is_hurt_comes_back_whole()
    {
        var saved = Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "server", "saved"))
            .ToDictionary(file => Path.GetFileNameWithoutExtension(file), File.ReadAllText);
        string sound = Path.Combine(_folder, "sound");
        // The store is disposed before its files are copied, so all rounds start from the same
        // finished bytes.
        using (var store = new Store(sound))
            foreach (byte[] token in Tokens)
            {
                long player = store.FindOrCreate(token, 0).Id;
                store.Save(player, store.Open(player, []), saved);
            }

        // The fixed seed draws the same places again in the next run, as long as the file keeps
        // its length.
        var random = new Random(1);
        List<string> changed = [];
        for (int i = 0; i < Flips; i++)
        {
            string folder = Directory.CreateDirectory(Path.Combine(_folder, $"{i}")).FullName;
            foreach (string file in Directory.GetFiles(sound)) File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
            string database = Path.Combine(folder, "players.db");
            byte[] bytes = File.ReadAllBytes(database);
            int at = random.Next(bytes.Length), bit = random.Next(8);
            // The mask has a single bit set: for bit 3 it is 8, and a byte of 0x41 becomes 0x49.
            bytes[at] ^= (byte)(1 << bit);
            File.WriteAllBytes(database, bytes);

            try
            {
                using var store = new Store(folder);
                // Both sides are sorted by key because a dictionary promises no order, and
                // SequenceEqual compares place by place.
                if (!Tokens.All(token => Parts(store, token).OrderBy(part => part.Key).SequenceEqual(saved.OrderBy(part => part.Key)))) changed.Add($"bit {bit} of byte {at}");
            }
            catch (IOException e)
            {
                changed.Add($"bit {bit} of byte {at}: {e.Message}");
            }
            Directory.Delete(folder, true);
        }
        Assert.Empty(changed);
    }

    private static Dictionary<string, string> Parts(Store store, byte[] token)
    {
        Dictionary<string, string> parts = [];
        store.Open(store.FindOrCreate(token, 0).Id, parts);
        return parts;
    }
}
