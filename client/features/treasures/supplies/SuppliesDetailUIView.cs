/*
 * Lets the player look through the supplies of one type, wear one or raise it with cans. Open
 * chooses the first supply and hands over to the base class, which calls ShowSelected on each
 * refresh. The click handlers check the local state and either refuse with a message or send a
 * request through Asking. The window is redrawn for the result only when SUPPLIES_DRESS_CHANGE or
 * SUPPLIES_LEVELUP arrives and OnAnswered ends the wait.
 */
namespace Kestrune.Client;

public sealed class SuppliesDetailUIBingding : KeepsakeDetailBinding
{
    public Text OwnedTxt = null!;
    public AnimatedButton StrengthBtn = null!, StrengthMaxBtn = null!, DressBtn = null!;
    public GameObject NotOwnedBtn = null!, DressedBtn = null!;
}

/// <summary>The supplies of one type: raising and wearing.</summary>
public sealed class SuppliesDetailUIView : KeepsakeDetail<SuppliesDetailUIBingding>
{
    private const string SelectedCellFlag = "Maxlevelwuzi";

    private int SelectType;

    protected override string _resKey => "UIAssets/Supplies/SuppliesDetailUIView";
    public override object[] SampleArgs => [1];

    protected override IKeepsakeMgr Keepsakes => Mgr;
    private static SuppliesMgr Mgr => SuppliesMgr.Ins;

    /// <summary>
    /// SelectedCell is set while the cells are drawn, so the answer is null before the first
    /// refresh as well as for any other flag.
    /// </summary>
    public override Transform? GetGuideTransform(string flag) => flag == SelectedCellFlag ? SelectedCell : null;

    protected override void AddEvent()
    {
        base.AddEvent();
        Listen(_uib.DressBtn.onClick, _ => OnClickDress());
        Listen(_uib.StrengthBtn.onClick, _ => OnClickStrength(isHeld: false));
        // This button is shown only when there is no further cost, so a click on it ends in the
        // refusal for the highest level.
        Listen(_uib.StrengthMaxBtn.onClick, _ => OnClickStrength(isHeld: false));
        Listen(_uib.StrengthBtn.onLongPress, (_, _) =>
        {
            // A held press does not wait through Asking, so CurState takes over: it is 1 from the
            // request to its reply, and no second request is sent meanwhile.
            if (Mgr.CurState == 0) OnClickStrength(isHeld: true);
        });
        Listen(EventID.SUPPLIES_DRESS_CHANGE, OnAnswered);
        Listen<int>(EventID.SUPPLIES_LEVELUP, _ =>
        {
            OnAnswered();
            Celebrate();
        });
    }

    /// <summary>[type]</summary>
    protected override void Open(object[] args)
    {
        SelectType = (int)args[0];
        // Prefers the worn supply, then the first owned one, then the first of the type. With ids
        // 11, 12 and 13, of which 12 and 13 are owned and none is worn, it opens on 12.
        OpenType(SelectType, ids =>
            Mgr.IsDressedType(SelectType) ? Mgr.GetWorn(SelectType) : ids.FirstOrDefault(Mgr.Items.ContainsKey, ids[0]));
    }

    protected override void Dress(ItemTileParts cell, bool isOwned) =>
        cell.TileFrame.Picture = ItemConfigTable.Ins.GetSuppliesDKPath(isOwned ? SuppliesCell.OwnedFrame : SuppliesCell.LockedFrame);

    protected override void ShowSelected()
    {
        bool isOwned = Level > 0, isWorn = Mgr.IsWorn(SelectId);
        // Level 0 is lifted to 1, so a supply that is not owned shows the bonus of its first
        // level; a missing row counts as 0.
        int bonus = SuppliesOwnedConfigTable.Ins.GetConfigByTypeAndLevel(SelectType, Math.Max(Level, 1))?.atkPercent ?? 0;
        _uib.CategoryName.Content = $"- {SuppliesTypeConfigTable.Ins.GetTypeNameById(SelectId)} -";
        _uib.LevelTxt.Content = isOwned ? $"LV.{Level}" : "<color='#f40002'>未拥有</color>";
        _uib.OwnedTxt.Content = $"<color='#ffffff'>拥有效果：</color>{KeepsakeText.Bonus(bonus)}";

        // Null means the highest level. A supply that is not owned is priced as at level 1, which
        // is why both raise buttons below also ask for isOwned.
        long? cost = Mgr.GetLevelCost(SelectId);
        _uib.NotOwnedBtn.SetActive(!isOwned);
        _uib.DressedBtn.SetActive(isWorn);
        _uib.DressBtn.GameObject.SetActive(isOwned && !isWorn);
        _uib.StrengthMaxBtn.GameObject.SetActive(isOwned && cost == null);
        _uib.StrengthBtn.GameObject.SetActive(isOwned && cost != null);
        _uib.StrengthBtn.ShowPrice(ItemId.Can, cost ?? 0);
    }

    private void OnAnswered()
    {
        Asking.Answered();
        Refresh();
    }

    /// <summary>
    /// The highest level is checked first, since without a next level there is no cost to compare
    /// the cans with.
    /// </summary>
    private void OnClickStrength(bool isHeld)
    {
        if (Mgr.GetLevelCost(SelectId) is not { } cost) Asking.Refuse("已达到最高级");
        else if (ItemMgr.Ins.GetCount(ItemId.Can) < cost) Asking.Refuse("升级所需罐头不足");
        else Asking.Send(() => Mgr.ReqSuppliesLevelUp(SelectId), waits: !isHeld);
    }

    private void OnClickDress()
    {
        if (Level == 0) Asking.Refuse("未拥有该物资");
        else if (Mgr.IsWorn(SelectId)) Asking.Refuse("已装备");
        else Asking.Send(() => Mgr.ReqSuppliesEquip(SelectId));
    }
}
