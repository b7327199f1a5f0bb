namespace Kestrune.Client;

/// <summary>Keeps the cells of the shop's packs at hand, so that a page is drawn in the frame in which its list arrives.</summary>
public sealed class ShopUtil : Singleton<ShopUtil>
{
    public static readonly string[] CellKeys =
    [
        "UIAssets/Shop/ItemPrefabs/GiftItem_01", "UIAssets/Shop/ItemPrefabs/GiftItem_02",
        "UIAssets/Shop/ItemPrefabs/GiftItem_03", "UIAssets/Shop/ItemPrefabs/GiftItem_04",
    ];

    private readonly Dictionary<string, Template> itemPrefabDic = [];

    public override void Init() { }
    public override void Destroy() => itemPrefabDic.Clear();

    /// <summary>Starts the loads and returns their number. One that fails calls back, too: the loading screen must end.</summary>
    public int PreLoaded(Action onLoaded)
    {
        itemPrefabDic.Clear();
        foreach (string key in CellKeys)
            Assets.LoadTemplate(key).Completed += handle =>
            {
                if (handle.Result is { } template) itemPrefabDic[key] = template;
                else LogUtil.Error($"{key} Instantiate failed");
                onLoaded();
            };
        return CellKeys.Length;
    }

    /// <summary>None for a template that was not loaded.</summary>
    public GiftItem? CreateGiftItem(string key, Transform content) =>
        itemPrefabDic.GetValueOrDefault(key)?.Instantiate(content).GetComponent<GiftItem>();
}
