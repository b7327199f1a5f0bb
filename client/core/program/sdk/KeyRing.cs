using System.Collections.Concurrent;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Kestrune.Data;
using Kestrune.Engine;

namespace Kestrune.Client;

/// <summary>
/// The keys to this machine's players: a random token for each account and server. Whoever loses one loses the player behind it,
/// so two files hold them, each key has a checksum, and lines are only ever added.
/// </summary>
/// <param name="folder">Without one the keys live as long as the program.</param>
public sealed partial class KeyRing(string? folder = null)
{
    private const int WrongLetters = 4;

    private readonly string[] _files = folder == null ? [] : [Path.Combine(folder, "keys"), Path.Combine(folder, "keys.copy")];

    /// <summary>Earlier versions kept the keys among the settings.</summary>
    private readonly string[] _settings =
        folder == null ? [] : [Path.Combine(folder, "settings.json"), Path.Combine(folder, "settings.json.copy")];

    /// <summary>What was found or made since the start needs no disk any more. The server asks from a thread of its own.</summary>
    private readonly ConcurrentQueue<string> _ofThisRun = [];

    /// <summary>All keys there are, whoever they belong to.</summary>
    public IEnumerable<string> All => OfThisVersion.Concat(WordsIn(_settings));

    /// <summary>Without those that earlier versions kept.</summary>
    public IEnumerable<string> OfThisVersion => WordsIn(_files);

    /// <param name="server">Names a server elsewhere: it gets a key of its own, or its owner could log in here with it.</param>
    /// <exception cref="IOException">There may be a key, but its file cannot be read now.</exception>
    public string? Find(string account, string server = "")
    {
        var lines = Read(_files, _ofThisRun);
        string? line = lines.FirstOrDefault(line => line == RightLine(line)) ?? lines.FirstOrDefault(line => IsNear(line, RightLine(line)));
        if (line == null) return null;
        Write(RightLine(line));
        return KeyIn(line);

        string RightLine(string line) => LineOf(account, server, KeyIn(line));
    }

    /// <summary>What may be the account's key from an earlier version. None has a checksum, so only the server knows which is right.</summary>
    public IEnumerable<string> FindOlder(string account)
    {
        string name = Regex.Escape(JsonSerializer.Serialize("Kestrune_Token_" + account));
        return Read(_settings).SelectMany(line => Regex.Matches(line, name + @"\s*:\s*""(\w+)""")).Select(match => match.Groups[1].Value);
    }

    /// <exception cref="IOException">It could not be stored: whoever began with it would soon be locked out.</exception>
    public string Make(string account, string server = "") =>
        Keep(account, server, Convert.ToHexString(RandomNumberGenerator.GetBytes(16)));

    /// <returns>The account's key, which is another if a second program was faster.</returns>
    public string Keep(string account, string server, string key)
    {
        string line = LineOf(account, server, key);
        if (!Write(line)) throw new IOException($"no key can be stored in {folder}");
        return Find(account, server)!;
    }

    /// <summary>
    /// With another key, or for another account, a checksum would differ everywhere. So if only a few of its letters are wrong, they
    /// are the damage, and the key is right.
    /// </summary>
    private static bool IsNear(string line, string right) =>
        line.Zip(right).Count(letters => letters.First == letters.Second) >= right.Length - WrongLetters;

    private static string KeyIn(string line) => line.Split(' ')[0];

    private static string LineOf(string account, string server, string key) =>
        string.Create(CultureInfo.InvariantCulture, $"{key} {Checksum.Of(account, server, key):X16}");

    /// <summary>The lines of all files, one after the other. Each file alone has all keys.</summary>
    /// <exception cref="IOException">Comes after the lines. Keys may be missing among them, since no file could be read, or one is closed to us.</exception>
    private static IEnumerable<string> Read(string[] files, IEnumerable<string>? others = null)
    {
        string failure = "";
        bool isClosed = false, hasKeys = false;
        foreach (string file in files)
        {
            string[] lines = [];
            try
            {
                lines = File.ReadAllLines(file);
            }
            catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException) { }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                failure = e.Message;
                isClosed |= !LostFile.IsMeantBy(e);
            }
            hasKeys |= lines.Length > 0;
            foreach (string line in lines) yield return line;
        }
        foreach (string line in others ?? []) yield return line;
        if (failure.Length > 0 && (isClosed || !hasKeys)) throw new IOException(failure);
    }

    private static IEnumerable<string> WordsIn(string[] files) =>
        Words().Matches(string.Join('\n', Read(files))).Select(word => word.Value);

    /// <summary>Adds to each file what it lacks of this line and all others. Whether any has the line then.</summary>
    private bool Write(string line)
    {
        bool isKept = folder == null;
        try
        {
            string[] lines = [.. Read(_files).Where(other => WholeLine().IsMatch(other)), line];
            foreach (string file in _files) isKept |= TryAdd(file, lines);
        }
        catch (IOException e)
        {
            LogUtil.Warn($"{folder} does not keep a key: {e.Message}");
        }
        if (isKept && !_ofThisRun.Contains(line)) _ofThisRun.Enqueue(line);
        return isKept;
    }

    private static bool TryAdd(string file, string[] lines)
    {
        try
        {
            try
            {
                Append(file, lines.Except(File.Exists(file) ? File.ReadAllLines(file) : []));
            }
            catch (IOException e) when (LostFile.IsMeantBy(e))
            {
                // It would be in the way of each new key, and the other file has all that it had.
                File.Move(file, file + ".damaged", overwrite: true);
                Append(file, lines);
            }
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogUtil.Warn($"{file} does not keep a key: {e.Message}");
            return false;
        }
    }

    private static void Append(string file, IEnumerable<string> lines)
    {
        // The line before may have been cut off.
        string text = string.Concat(lines.Distinct().Select(line => "\n" + line));
        if (text.Length == 0) return;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        var options = new FileStreamOptions { Mode = FileMode.Append, Access = FileAccess.Write, Share = FileShare.ReadWrite };
        // Other users of the machine are not to read what logs the player in.
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var stream = new FileStream(file, options);
        stream.Write(Encoding.UTF8.GetBytes(text));
        stream.Flush(flushToDisk: true);
    }

    [GeneratedRegex(@"^\w{32} [0-9A-F]{16}$")]
    private static partial Regex WholeLine();

    [GeneratedRegex(@"\w{32}")]
    private static partial Regex Words();
}
