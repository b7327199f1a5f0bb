using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Kestrune.Engine;

/// <summary>
/// Small settings that outlive the program. Each change is written to a new file that then takes the place of the old
/// one, so a crash leaves one or the other whole, and a copy stands in for a damaged or vanished file. A checksum tells which of
/// them is right. Programs that run at the same time share the file: each writes only the key that it changes.
/// </summary>
public static class PlayerPrefs
{
    private const string CopyEnding = ".copy", ChecksumKey = "$checksum";

    private static JsonObject _values = [];
    private static string? _path;

    /// <summary>What the file does not have yet. Where nothing is left of a key, it was deleted.</summary>
    private static JsonObject _unsaved = [];

    /// <summary>Why nobody can read the settings now. They may be whole, so nothing takes their place.</summary>
    private static Exception? _obstacle;

    /// <summary>Reads the file; without a path nothing is ever written, which suits tests.</summary>
    public static void Open(string? path)
    {
        (_path, _values, _unsaved) = (path, [], []);
        bool isSound = TryReload();
        if (CanRead && _values.Count > 0 && !(isSound && File.Exists(path + CopyEnding))) Save();
    }

    /// <summary>False while the disk does not give them back. Then all have their defaults, and <see cref="Reload"/> is another try.</summary>
    public static bool CanRead => _obstacle == null;

    /// <summary>Whether they may be there in a moment. Rights don't come back by themselves.</summary>
    public static bool MayComeBack => _obstacle is IOException;

    /// <summary>Before the program ends: tries again to save what could not be saved when it was changed.</summary>
    public static void Flush()
    {
        if (_unsaved.Count == 0) return;
        Reload();
        Save();
    }

    /// <summary>Takes in what another program has written since.</summary>
    public static void Reload() => TryReload();

    public static bool HasKey(string key) => _values.ContainsKey(key);

    public static int GetInt(string key, int otherwise = 0) => Get(key, otherwise);
    public static float GetFloat(string key, float otherwise = 0) => Get(key, otherwise);
    public static string GetString(string key, string otherwise = "") => Get(key, otherwise);

    public static void SetInt(string key, int value) => Set(key, JsonValue.Create(value));
    public static void SetFloat(string key, float value) => Set(key, JsonValue.Create(value));
    public static void SetString(string key, string value) => Set(key, JsonValue.Create(value));

    public static void DeleteKey(string key)
    {
        _unsaved[key] = null;
        Reload();
        Save();
    }

    private static T Get<T>(string key, T otherwise) =>
        _values[key] is JsonValue value && value.TryGetValue(out T? found) ? found : otherwise;

    private static void Set(string key, JsonValue value)
    {
        if (_values[key] is { } old && JsonNode.DeepEquals(old, value)) return;
        _unsaved[key] = value;
        Reload();
        Save();
    }

    /// <returns>False if the file is damaged or gone. One that can't be read now may be whole, and newer than the copy.</returns>
    private static bool TryReload()
    {
        _obstacle = null;
        var (values, isRight) = _path == null ? (null, true) : ReadBoth(_path);
        foreach (JsonObject changes in (JsonObject[])[values ?? [], _unsaved])
            foreach ((string key, JsonNode? value) in changes)
                if (value == null) _values.Remove(key);
                else _values[key] = value.DeepClone();
        return isRight;
    }

    private static (JsonObject? Values, bool IsRight) ReadBoth(string path)
    {
        IOException? loss = null;
        var (values, isRight) = Read(path, ref loss);
        if (!isRight && Read(path + CopyEnding, ref loss) is { Values: { } copied } copy && (copy.IsRight || values == null)) values = copied;
        // What the disk does not give back is only written over when the other file could be read: it may yet come back.
        if (values == null) _obstacle ??= loss;
        return (values, isRight || loss != null);
    }

    /// <summary>A damaged file is set aside, but not one that merely cannot be read now.</summary>
    /// <param name="loss">Why the disk does not give it back.</param>
    /// <returns>With a wrong checksum, what an older program or a hand has written or the disk has changed: only the copy can tell.</returns>
    private static (JsonObject? Values, bool IsRight) Read(string path, ref IOException? loss)
    {
        try
        {
            var values = JsonNode.Parse(File.ReadAllText(path)) as JsonObject ?? throw new JsonException("not an object");
            return (values, !values.Remove(ChecksumKey, out JsonNode? checksum) || JsonNode.DeepEquals(checksum, ChecksumOf(values)));
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException) { }
        catch (Exception e) when (e is JsonException or ArgumentException)
        {
            Log.Error($"The settings can't be read from {path}, which is set aside: {e.Message}");
            try { File.Move(path, path + ".damaged", overwrite: true); }
            catch (Exception move) when (move is IOException or UnauthorizedAccessException) { Log.Error(move.Message); }
        }
        catch (IOException e) when (LostFile.IsMeantBy(e))
        {
            loss = e;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _obstacle = e;
        }
        return (null, false);
    }

    private static JsonValue ChecksumOf(JsonObject values) =>
        JsonValue.Create(Convert.ToHexString(SHA256.HashData(JsonSerializer.SerializeToUtf8Bytes(values)).AsSpan(0, 8)));

    private static void Save()
    {
        if (_path == null) return;
        if (_obstacle != null)
        {
            Log.Error($"The settings can't be read now, and none are saved: {_obstacle.Message}");
            return;
        }
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(_path))!);
            Replace(_path, waitForDisk: true);
            _unsaved.Clear();
            Replace(_path + CopyEnding, waitForDisk: false);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The settings can't be saved: {e.Message}");
        }
    }

    private static void Replace(string path, bool waitForDisk)
    {
        // One for each program: two that wrote into the same would mix their settings.
        string fresh = $"{path}.{Environment.ProcessId}";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        // Other users of the machine are not to read what logs the player in.
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        JsonObject written = _values.DeepClone().AsObject();
        written[ChecksumKey] = ChecksumOf(_values);
        using (var file = new FileStream(fresh, options))
        {
            JsonSerializer.Serialize(file, written);
            file.Flush(waitForDisk);
        }
        File.Move(fresh, path, overwrite: true);
    }
}
