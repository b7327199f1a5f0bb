namespace Kestrune.Engine;

/// <summary>
/// Loads assets by key. Templates and bytes complete on the very next frame, always, so that a fight takes the same
/// course on every machine; pictures are read by workers and may take a few frames more.
/// </summary>
public static class Assets
{
    private static readonly Queue<IPendingAsset> _pending = new();

    /// <summary>Raw assets whose file has another name than their key, relative to the built content.</summary>
    public static Dictionary<string, string> FileNames { get; } = [];

    /// <summary>Loads that have not ended yet.</summary>
    public static int Pending => _pending.Count;

    public static AssetHandle<Sprite> LoadSprite(string key)
    {
        // Where somebody watches, no frame waits for the disk.
        Task? reading = Textures.Device.IsVisible && !Sprites.Library.HasRead(key) ? Task.Run(() => Sprites.Library.Find(key)) : null;
        return Begin(key, () => Sprites.Find(key), reading == null ? null : () => reading.IsCompleted);
    }

    public static AssetHandle<Template> LoadTemplate(string key) => Begin(key, () => Templates.Find(key));

    /// <summary>A new object made from a template.</summary>
    public static AssetHandle<GameObject> Instantiate(string key, Transform? parent = null) => Begin(key, () =>
    {
        // The parent may have gone while the template was loading.
        if (parent is { IsGone: true }) return null;
        return Templates.Find(key)?.Instantiate(parent);
    });

    public static AssetHandle<byte[]> LoadBytes(string key) => Begin(key, () =>
        FindRaw(key) is { } path ? File.ReadAllBytes(path) : null);

    /// <summary>The file of a raw asset, made by the build or written by hand; its ending does not matter.</summary>
    public static string? FindRaw(string key) => FindFile(ContentFolder.Built, key) ?? FindFile(ContentFolder.Sources, key);

    /// <summary>Every raw asset under a label, which is a folder of the content. A label without assets is simply done.</summary>
    public static AssetHandle<IReadOnlyList<(string Key, byte[] Bytes)>> LoadLabel(string label) => Begin(label, () => ReadLabel(label));

    /// <summary>The same at once, for tools and tests.</summary>
    public static IReadOnlyList<(string Key, byte[] Bytes)> ReadLabel(string label)
    {
        string folder = Path.Combine(ContentFolder.Sources, label);
        if (!Directory.Exists(folder)) return [];
        return Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .Select(file => (Path.GetRelativePath(ContentFolder.Sources, file), File.ReadAllBytes(file))).ToArray();
    }

    private static AssetHandle<T> Begin<T>(string key, Func<T?> load, Func<bool>? isReady = null) where T : class
    {
        var handle = new AssetHandle<T>(key, load, isReady);
        _pending.Enqueue(handle);
        return handle;
    }

    private static string? FindFile(string folder, string key)
    {
        string path = Path.Combine(folder, FileNames.GetValueOrDefault(key, key));
        if (File.Exists(path)) return path;
        string? parent = Path.GetDirectoryName(path);
        if (!Directory.Exists(parent)) return null;
        // Not every system understands a pattern like "name.*" alike.
        string beginning = Path.GetFileName(path) + ".";
        return Directory.EnumerateFiles(parent)
            .Where(file => Path.GetFileName(file).StartsWith(beginning, StringComparison.Ordinal)).Order(StringComparer.Ordinal).FirstOrDefault();
    }

    /// <summary>Finishes what was asked for before this frame; what the callbacks ask for waits for the next one.</summary>
    internal static void CompleteLoads()
    {
        for (int waiting = _pending.Count; waiting > 0; waiting--)
        {
            IPendingAsset asset = _pending.Dequeue();
            if (!asset.TryComplete()) _pending.Enqueue(asset);
        }
    }

    internal static void Reset() => _pending.Clear();
}
