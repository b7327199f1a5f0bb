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

    /// <summary>The file may be whole though nobody can read it now, so nothing takes its place.</summary>
    private static bool _isClosed;

    /// <summary>Reads the file; without a path nothing is ever written, which suits tests.</summary>
    public static void Open(string? path)
    {
        _path = path;
        _values = [];
        bool isSound = TryReload();
        if (_values.Count > 0 && !(isSound && File.Exists(path + CopyEnding))) Save();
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
        Reload();
        if (_values.Remove(key)) Save();
    }

    private static T Get<T>(string key, T otherwise) =>
        _values[key] is JsonValue value && value.TryGetValue(out T? found) ? found : otherwise;

    private static void Set(string key, JsonValue value)
    {
        if (_values[key] is { } old && JsonNode.DeepEquals(old, value)) return;
        Reload();
        _values[key] = value;
        Save();
    }

    /// <returns>False if the copy stands in, or would have to.</returns>
    private static bool TryReload()
    {
        _isClosed = false;
        if (_path == null) return true;
        var (values, isRight) = Read(_path);
        if (!isRight && Read(_path + CopyEnding) is { Values: { } copied } copy && (copy.IsRight || values == null)) values = copied;
        foreach ((string key, JsonNode? value) in values ?? []) _values[key] = value?.DeepClone();
        return isRight;
    }

    /// <summary>A damaged file is set aside, but not one that merely cannot be read now.</summary>
    /// <returns>With a wrong checksum, what an older program or a hand has written or the disk has changed: only the copy can tell.</returns>
    private static (JsonObject? Values, bool IsRight) Read(string path)
    {
        if (!File.Exists(path)) return (null, false);
        try
        {
            var values = JsonNode.Parse(File.ReadAllText(path)) as JsonObject ?? throw new JsonException("not an object");
            return (values, !values.Remove(ChecksumKey, out JsonNode? checksum) || JsonNode.DeepEquals(checksum, ChecksumOf(values)));
        }
        catch (Exception e) when (e is JsonException or ArgumentException || LostFile.IsMeantBy(e))
        {
            Log.Error($"The settings can't be read from {path}, which is set aside: {e.Message}");
            try { LostFile.SetAside(path); }
            catch (Exception move) when (move is IOException or UnauthorizedAccessException) { Log.Error(move.Message); }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The settings can't be read now, and none are saved: {e.Message}");
            _isClosed = true;
        }
        return (null, false);
    }

    private static JsonValue ChecksumOf(JsonObject values) =>
        JsonValue.Create(Convert.ToHexString(SHA256.HashData(JsonSerializer.SerializeToUtf8Bytes(values)).AsSpan(0, 8)));

    private static void Save()
    {
        if (_path == null || _isClosed) return;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(_path))!);
            Replace(_path, waitForDisk: true);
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
