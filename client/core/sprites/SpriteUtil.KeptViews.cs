namespace Kestrune.Client;

// Views that are made during loading.
public static partial class SpriteUtil
{
    /// <summary>Views that open so often that their instance is kept for the whole run.</summary>
    private static readonly string[] _kept =
    [
        "CommonUI/FlyTips", "UIAssets/Battle/BattleLevelFade", "UIAssets/Quest/MainQuestUIView", "UIAssets/main/MainUIView",
        "UIAssets/CommonUI/ShopRewardUIView",
    ];

    /// <summary>Large views that are made once during loading, so that the first real opening doesn't wait.</summary>
    private static readonly string[] _warmed =
    [
        "UIAssets/Hero/HeroUIView", "UIAssets/Skill/SkillUIView", "UIAssets/Supplies/SuppliesUIView",
        "UIAssets/Talent/TalentUIView", "UIAssets/Traits/TraitsUIView", "UIAssets/Companion/CompanionUIView",
    ];

    private static readonly Dictionary<string, GameObject> _uiCacheDic = [];

    /// <summary>View instances that are kept for the whole run, by template key.</summary>
    public static Dictionary<string, GameObject> UICacheDic => _uiCacheDic;

    /// <summary>Makes the kept views and warms up the large ones. Returns how often <paramref name="step"/> will be called.</summary>
    public static int PrecacheUIGameObject(Action? step)
    {
        foreach (string key in _kept) Precache(key, step, view => _uiCacheDic[key] = view);
        foreach (string key in _warmed) Precache(key, step, GameObject.Destroy);
        return _kept.Length + _warmed.Length;
    }

    /// <summary>A load that fails counts as a step, too: the loading screen must come to its end.</summary>
    private static void Precache(string key, Action? step, Action<GameObject> use) =>
        Assets.Instantiate(key, UIRoot.Instance.CacheRoot).Completed += handle =>
        {
            if (handle.Result.Exists()) use(handle.Result);
            else LogUtil.Error($"{key} Instantiate failed");
            step?.Invoke();
        };

    /// <summary>Has the pictures of the kept views drawn while nobody waits for them.</summary>
    public static void DrawKeptViews()
    {
        foreach (GameObject view in _uiCacheDic.Values)
            if (view.Exists())
                foreach (Image image in view.GetComponentsInChildren<Image>(true)) image.Sprite?.Region(Screen.PixelsPerUnit);
    }

    /// <summary>Puts a kept view away until it is shown again.</summary>
    public static void ReleaseUIGameObject(string key, GameObject view)
    {
        _uiCacheDic[key] = view;
        view.Transform.SetParent(UIRoot.Instance.CacheRoot, keepWorldPosition: false);
        view.SetActive(false);
    }
}
