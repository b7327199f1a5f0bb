using System.Numerics;

namespace Kestrune.Client;

// The pools of item cells and of the effects that tell their grades.
public static partial class SpriteUtil
{
    private const string ItemPath = "UIAssets/CommonUI/CommonItem";

    /// <summary>Most idle effects kept for each key.</summary>
    private const int maxCount = 10;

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

    private static readonly Stack<ItemScript> itemCache = new();
    private static readonly Dictionary<string, Template> _effects = [];
    private static readonly Dictionary<string, Queue<GameObject>> effectPool = [];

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
