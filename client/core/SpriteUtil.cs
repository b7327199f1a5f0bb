namespace Kestrune.Client;

/// <summary>Kept views, pooled widgets, and pictures that arrive later than their place.</summary>
public static class SpriteUtil
{
    private static readonly Dictionary<string, GameObject> _uiCacheDic = [];

    /// <summary>View instances that are kept for the whole run, by template key.</summary>
    public static Dictionary<string, GameObject> UICacheDic => _uiCacheDic;

    /// <summary>Puts a kept view away until it is shown again.</summary>
    public static void ReleaseUIGameObject(string key, GameObject view)
    {
        view.Transform.SetParent(UIRoot.Instance.CacheRoot, keepWorldPosition: false);
        view.SetActive(false);
    }
}
