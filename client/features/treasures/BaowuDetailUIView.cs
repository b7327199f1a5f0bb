/*
 * Shows the treasures of one type and lets the player buy, raise, wear or take off the selected
 * one. Open stores the type and chooses the first selection; ShowSelected fills the texts and
 * buttons from TreasureMgr. Clicks only send requests: the window changes when the unlock, level
 * or dress event arrives and its handler calls Refresh.
 */
namespace Kestrune.Client;

public sealed class BaowuDetailUIBingding : KeepsakeDetailBinding
{
    public Text unlockLabel = null!, ownedAttrText = null!, priceText = null!, btnUnwearText = null!;
    public PriceTag Coin = null!;
    public FlagButton btnBuy = null!, btnUpgrade = null!, btnUnwear = null!;
}

/// <summary>The treasures of one type: buying, raising, wearing and taking off.</summary>
public sealed class BaowuDetailUIView : KeepsakeDetail<BaowuDetailUIBingding>
{
    private int typeId;

    protected override string _resKey => "UIAssets/Baowu/BaowuDetailUiView";
    public override object[] SampleArgs => [1, 0];

    protected override IKeepsakeMgr Keepsakes => Mgr;
    private static TreasureMgr Mgr => TreasureMgr.Ins;
    private bool enough => Mgr.CanAfford(SelectId);

    protected override void AddEvent()
    {
        base.AddEvent();
        Listen(_uib.btnBuy.onClick, (_, _) => OnBtnBuyClick());
        Listen(_uib.btnUpgrade.onClick, (_, _) => OnBtnUpgradeClick());
        Listen(_uib.btnUnwear.onClick, (_, _) => OnBtnUnwearClick());
        Listen<int>(EventID.TREASURE_UNLOCK, OnBaowuUnlock);
        Listen<int>(EventID.TREASURE_LEVELUP, OnBaowuUpgrade);
        Listen<int, int, int>(EventID.TREASURE_DRESS_CHANGE, OnBaowuChanged);
    }

    /// <summary>[type, treasure or 0 for the type's first]</summary>
    protected override void Open(object[] args)
    {
        (typeId, int id) = ((int)args[0], (int)args[1]);
        InitBaowuType(first: id);
    }

    protected override void ShowSelected()
    {
        // Level 0 means not owned, which swaps the upgrade and wear buttons for the buy button.
        bool isOwned = Level > 0;
        _uib.unlockLabel.GameObject.SetActive(!isOwned);
        _uib.LevelTxt.GameObject.SetActive(isOwned);
        _uib.LevelTxt.Content = $"Lv.{Level}";
        // A treasure not yet owned previews the bonuses of level 1, since Max turns its 0 into 1.
        if (StarTreasuresLevelConfigTable.Ins.GetLevelConfig(SelectId, Math.Max(Level, 1)) is { } row)
            _uib.ownedAttrText.Content = $"攻击力+{ExactBonus.Percent(row.atkPercent)}\n体力+{ExactBonus.Percent(row.hpPercent)}";

        // A null price is read as the highest level: the upgrade button is hidden and the price
        // list is empty.
        TreasurePrice? price = Mgr.GetPrice(SelectId);
        _uib.priceText.Content = price == null ? "已达到最高级" : isOwned ? "升级材料" : "价格";
        _uib.Coin.ShowRows(price?.Coins.Where(coin => coin.Count > 0) ?? [], (tag, coin) => tag.Show(coin.ItemId, coin.Count));

        _uib.btnBuy.GameObject.SetActive(!isOwned);
        _uib.btnUpgrade.GameObject.SetActive(isOwned && price != null);
        _uib.btnUnwear.GameObject.SetActive(isOwned);
        _uib.btnUnwearText.Content = Mgr.IsWorn(SelectId) ? "卸下" : "穿戴";
        (isOwned ? _uib.btnUpgrade : _uib.btnBuy).ShowUsable(enough);
    }

    private void InitBaowuType(int first)
    {
        _uib.CategoryName.Content = $"-{TreasureTypeConfigTable.Ins.Find(typeId)?.TypeDescription}-";
        // An id outside this type, such as 0 for none, falls back to the first, so the type must
        // have at least one treasure.
        OpenType(typeId, ids => ids.Contains(first) ? first : ids[0]);
    }

    private void OnBtnBuyClick()
    {
        // Worked out anew at the click, so coins spent since the last ShowSelected count.
        if (enough) Mgr.ReqBuyTreasure(SelectId);
    }

    private void OnBtnUpgradeClick()
    {
        if (enough) Mgr.ReqLevelupTreasure(SelectId);
    }

    private void OnBtnUnwearClick()
    {
        // One button serves both ways; the test is the same as for its label in ShowSelected.
        if (Mgr.IsWorn(SelectId)) Mgr.ReqDemountTreasure(SelectId);
        else Mgr.ReqEquipTreasure(SelectId);
    }

    private void OnBaowuChanged(int type, int before, int now)
    {
        // A window open on type 1 ignores a change of dress in type 2.
        if (type == typeId) Refresh();
    }

    /// <summary>A purchase is the step to the first level.</summary>
    private void OnBaowuUnlock(int id) => OnBaowuUpgrade(id);

    private void OnBaowuUpgrade(int id)
    {
        // The refresh runs for whichever treasure was raised, the celebration only for the one on
        // show.
        Refresh();
        if (id == SelectId) Celebrate();
    }
}
