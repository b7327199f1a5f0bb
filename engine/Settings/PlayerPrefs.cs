using System.Text.Json;
using System.Text.Json.Nodes;

namespace Kestrune.Engine;

/// <summary>
/// Small settings that outlive the program. Each change is written to a new file that then takes the place of the old
/// one, so a crash leaves one or the other whole, and a copy stands in for a damaged or vanished file. Programs that run at the
/// same time share the file: each writes only the key that it changes.
/// </summary>
public static class PlayerPrefs
{
    private const string CopyEnding = ".copy";

    private static JsonObject _values = [];
    private static string? _path;

    /// <summary>The file may be whole though nobody can read it now, so nothing takes its place.</summary>
    private static bool _isClosed;

    /// <summary>Reads the file; without a path nothing is ever written, which suits tests.</summary>
    public static void Open(string? path)
    {
        _path = path;
        _values = [];
        Reload();
        if (_values.Count > 0 && !(File.Exists(path) && File.Exists(path + CopyEnding))) Save();
    }

    /// <summary>Takes in what another program has written since.</summary>
    public static void Reload()
    {
        _isClosed = false;
        if (_path != null && !TryRead(_path)) TryRead(_path + CopyEnding);
    }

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

    /// <summary>A damaged file is set aside, but not one that merely cannot be read now.</summary>
    private static bool TryRead(string path)
    {
        if (!File.Exists(path)) return false;
        try
        {
            var values = JsonNode.Parse(File.ReadAllText(path)) as JsonObject ?? throw new JsonException("not an object");
            foreach ((string key, JsonNode? value) in values) _values[key] = value?.DeepClone();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The settings can't be read now, and none are saved: {e.Message}");
            _isClosed = true;
            return false;
        }
        catch (Exception e) when (e is JsonException or ArgumentException)
        {
            Log.Error($"The settings can't be read from {path}, which is set aside: {e.Message}");
            try { File.Move(path, path + ".damaged", overwrite: true); }
            catch (Exception move) when (move is IOException or UnauthorizedAccessException) { Log.Error(move.Message); }
            return false;
        }
    }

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
        using (var file = new FileStream(fresh, options))
        {
            JsonSerializer.Serialize(file, _values);
            file.Flush(waitForDisk);
        }
        File.Move(fresh, path, overwrite: true);
    }
}
