namespace Kestrune.Client;

/// <summary>
/// Pictures, figures and effects that arrive later than their place. The files beside this one have its other jobs: grey looks,
/// fades, the views that are kept, and the pools of item cells.
/// </summary>
public static partial class SpriteUtil
{
    /// <summary>The effect ends by itself, through the <see cref="EffectCircle"/> of its template.</summary>
    public static void LoadEffectAsync(Transform parent, string key) => LoadSpineAsync(parent, key);

    /// <summary>
    /// Hangs a figure or an effect below a parent, if that is still there by then. In a view a member of the cast is a
    /// <see cref="FigureImage"/> that fills the parent.
    /// </summary>
    public static void LoadSpineAsync(Transform parent, string key, Action<GameObject>? callback = null)
    {
        string template = parent is RectTransform ? Cast.KeyInViews(key) : key;
        Assets.Instantiate(template, parent).Completed += handle =>
        {
            if (handle.Result.Exists()) callback?.Invoke(handle.Result);
        };
    }

    /// <summary>The picture before stays until the new one is there.</summary>
    public static AssetHandle<Sprite> LoadSpriteToImageAsync(Image image, string key, Action? callback = null) =>
        image.Load(key, callback);

    /// <summary>Shows nothing until the picture is there, and then shows it untinted.</summary>
    public static AssetHandle<Sprite> LoadFromAtlasAsync(Image image, string key, Action? callback = null)
    {
        image.Blank();
        image.Color = Color.White;
        return image.Load(key, callback);
    }

    /// <summary>Forgets what was kept and pooled; the objects themselves went with the scene.</summary>
    internal static void Reset()
    {
        _uiCacheDic.Clear();
        itemCache.Clear();
        _effects.Clear();
        effectPool.Clear();
    }
}
