using System.Numerics;
using System.Runtime.CompilerServices;

namespace Kestrune.Client;

/// <summary>Pictures that arrive later than their place, grey looks, kept views, and the pools of item cells and their effects.</summary>
public static class SpriteUtil
{
    private const string ItemPath = "UIAssets/CommonUI/CommonItem";

    /// <summary>Most idle effects kept for each key.</summary>
    private const int maxCount = 10;

    /// <summary>Views that open so often that their instance is kept for the whole run.</summary>
    private static readonly string[] _kept =
    [
        "CommonUI/FlyTips", "UIAssets/Battle/BattleLevelFade", "UIAssets/Quest/MainQuestUIView", "UIAssets/main/MainUIView",
        "UIAssets/CommonUI/ShopRewardUIView",
    ];

    /// <summary>
    /// Large views that are made once during loading, so that the first real opening doesn't wait. The pages of heroes,
    /// skills, supplies, talents, traits and companions join with their features.
    /// </summary>
    private static readonly string[] _warmed = [];

    /// <summary>Frame effects of grades 4 to 7.</summary>
    private static readonly string[] gradeEffectStr =
    [
        "Effect/Prefab/Ui/FX_Ui_wupin_zi", "Effect/Prefab/Ui/FX_Ui_wupin_cheng", "Effect/Prefab/Ui/FX_Ui_wupin_qinlan",
        "Effect/Prefab/Ui/FX_Ui_wupin_hong",
    ];

    /// <summary>Glows of grades 1 to 7.</summary>
    private static readonly string[] guangxiaoStr =
    [
        "Effect/Prefab/Ui/FX_Ui_wupin_guang_bai", "Effect/Prefab/Ui/FX_Ui_wupin_guang_lv", "Effect/Prefab/Ui/FX_Ui_wupin_guang_lan",
        "Effect/Prefab/Ui/FX_Ui_wupin_guang_zi", "Effect/Prefab/Ui/FX_Ui_wupin_guang_cheng", "Effect/Prefab/Ui/FX_Ui_wupin_guang_qing",
        "Effect/Prefab/Ui/FX_Ui_wupin_guang_hong",
    ];

    private static readonly Dictionary<string, GameObject> _uiCacheDic = [];
    private static readonly Stack<ItemScript> itemCache = new();
    private static readonly Dictionary<string, Template> _effects = [];
    private static readonly Dictionary<string, Queue<GameObject>> effectPool = [];

    /// <summary>The last load into each image: what an older one brings later is out of date.</summary>
    private static readonly ConditionalWeakTable<Image, AssetHandle<Sprite>> _latest = [];

    // ---- Loads

    public static void LoadEffectAsync(Transform parent, string key) => LoadSpineAsync(parent, key);

    /// <summary>Hangs a figure or an effect below a parent, if that is still there by then.</summary>
    public static void LoadSpineAsync(Transform parent, string key, Action<GameObject>? callback = null) =>
        Assets.Instantiate(key, parent).Completed += handle =>
        {
            if (handle.Result.Exists()) callback?.Invoke(handle.Result);
        };

    public static AssetHandle<Sprite> LoadSpriteToImageAsync(Image image, string key, Action? callback = null)
    {
        AssetHandle<Sprite> load = Assets.LoadSprite(key);
        _latest.AddOrUpdate(image, load);
        load.Completed += done =>
        {
            if (done.Result == null || _latest.TryGetValue(image, out var latest) && latest != done) return;
            if (image.Exists()) image.Sprite = done.Result;
            callback?.Invoke();
        };
        return load;
    }

    /// <summary>Shows nothing until the picture is there, instead of the one before.</summary>
    public static AssetHandle<Sprite> LoadFromAtlasAsync(Image image, string key, Action? callback = null)
    {
        image.Color = Color.Transparent;
        return LoadSpriteToImageAsync(image, key, () =>
        {
            if (image.Exists()) image.Color = Color.White;
            callback?.Invoke();
        });
    }

    /// <summary>Whatever is on its way into this image comes too late.</summary>
    public static void CancelLoad(Image image)
    {
        if (_latest.TryGetValue(image, out var load)) load.Release();
        _latest.Remove(image);
    }

    // ---- Grey

    public static bool IsGrey(this Graphic graphic) => graphic.Look.Grey > 0;

    internal static void SetGrey(this Graphic graphic, bool grey) => graphic.Look = graphic.Look with { Grey = (byte)(grey ? 255 : 0) };

    /// <summary>Greys all images of an object and below.</summary>
    public static void SetToGrayImage(GameObject it, bool includeHide) => SetGrey(it, true, includeHide);

    public static void RevertFromGrayImage(GameObject it, bool includeHide) => SetGrey(it, false, includeHide);

    public static void SetToGrayImageSingle(GameObject it) => it.GetComponent<Image>()?.SetGrey(true);

    public static void RevertFromGrayImageSingle(GameObject it) => it.GetComponent<Image>()?.SetGrey(false);

    private static void SetGrey(GameObject it, bool grey, bool includeHide)
    {
        // An inactive object's own image counts all the same.
        it.GetComponent<Image>()?.SetGrey(grey);
        foreach (Image image in it.GetComponentsInChildren<Image>(includeHide)) image.SetGrey(grey);
    }

    // ---- Fades

    /// <summary>Moves a group's opacity to a goal; the caller runs it as a routine.</summary>
    public static IEnumerator<Wait> FadeIn(CanvasGroup group, float alpha, float duration)
    {
        float start = group.Alpha;
        for (float elapsed = 0; elapsed < duration;)
        {
            elapsed += Time.DeltaTime;
            group.Alpha = start + Math.Clamp(elapsed / duration, 0, 1) * (alpha - start);
            yield return Wait.FrameEnd;
        }
        group.Alpha = alpha;
    }

    public static IEnumerator<Wait> FadeOut(CanvasGroup group, float alpha, float duration) => FadeIn(group, alpha, duration);

    // ---- Kept views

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

    // ---- Item cells and their effects

    /// <summary>Loads what reward grids need. Returns how often <paramref name="step"/> will be called.</summary>
    public static int PrecacheItem(Action? step)
    {
        string[] keys = [ItemPath, .. gradeEffectStr, .. guangxiaoStr];
        foreach (string key in keys)
            Assets.LoadTemplate(key).Completed += handle =>
            {
                if (handle.Result == null) LogUtil.Error($"{key} Instantiate failed");
                else if (key != ItemPath) _effects[key] = handle.Result;
                step?.Invoke();
            };
        return keys.Length;
    }

    /// <summary>An idle cell as it was left, or a new one. The caller places it.</summary>
    public static ItemScript GetItemScript()
    {
        while (itemCache.TryPop(out ItemScript? idle))
            if (idle.Exists()) return idle;
        Template template = Templates.Find(ItemPath) ?? throw new InvalidOperationException($"no template {ItemPath}");
        return template.Instantiate(UIRoot.Instance.CacheRoot).GetComponent<ItemScript>()!;
    }

    public static void ReleaseItemScript(ItemScript item)
    {
        // One that went with its view can't wait here for the next.
        if (!item.Exists()) return;
        itemCache.Push(item);
        item.Transform.SetParent(UIRoot.Instance.CacheRoot, keepWorldPosition: false);
    }

    /// <summary>Key of the effect around an item; only grades 4 to 7 have one.</summary>
    public static string GetFrameEffectByItemGrade(int grade) => grade is >= 4 and <= 7 ? gradeEffectStr[grade - 4] : "";

    /// <summary>Key of the glow over an item, for grades 1 to 7.</summary>
    public static string GetGuangXiao(int grade) => grade is >= 1 and <= 7 ? guangxiaoStr[grade - 1] : "";

    /// <summary>An effect from the pool, or none when it was never loaded.</summary>
    /// <param name="siblingIndex">−1 leaves its place among its siblings.</param>
    public static GameObject? GenerateItemEffect(string key, Transform parent, Vector3 localPosition, float scale, int siblingIndex)
    {
        if (!_effects.TryGetValue(key, out Template? template)) return null;
        if (!effectPool.TryGetValue(key, out Queue<GameObject>? idle)) effectPool[key] = idle = new Queue<GameObject>();

        GameObject? effect = null;
        while (!effect.Exists() && idle.TryDequeue(out effect)) { }
        if (effect.Exists())
        {
            effect.Transform.SetParent(parent, keepWorldPosition: false);
            effect.SetActive(true);
        }
        else
        {
            effect = template.Instantiate(parent);
            // The name is the way back into the pool.
            effect.Name = key;
        }
        effect.Transform.LocalScale = new Vector3(scale);
        effect.Transform.LocalPosition = localPosition;
        if (siblingIndex != -1) effect.Transform.SiblingIndex = siblingIndex;
        return effect;
    }

    public static void ReplyItemEffect(GameObject effect)
    {
        if (!effect.Exists() || !effectPool.TryGetValue(effect.Name, out Queue<GameObject>? idle)) return;
        if (idle.Count >= maxCount)
        {
            GameObject.Destroy(effect);
            return;
        }
        effect.Transform.SetParent(UIRoot.Instance.CacheRoot, keepWorldPosition: false);
        effect.SetActive(false);
        idle.Enqueue(effect);
    }
}
