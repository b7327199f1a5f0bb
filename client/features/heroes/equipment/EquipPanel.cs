/*
 * Runs the screen that weapons and armour share: the chosen piece with its buttons, above the bag.
 * It keeps only the chosen id; the subclass and EquipMgr supply everything else afresh at each
 * redraw. Open chooses a piece and draws, and a tap in the bag moves the choice. A tap on a button
 * first checks what the client knows, then either names the reason for a refusal or sends a
 * request through Asking. The outcome comes back as EQUIP_CHANGE or EQUIP_DRESS, which calls
 * Asking.Answered and draws everything again.
 */
namespace Kestrune.Client;

public abstract class EquipPanelBinding : BagPanelBinding
{
    public HoldingCard ItemCard = null!;
    public Text OwnedEffectTxt = null!, EquipEffectTxt = null!, TotalOwnedEffectTxt = null!, DressTxt = null!, LevelupTxt = null!;
    public AnimatedButton DressBtn = null!, LevelupBtn = null!, LevelupBatch = null!;
    public GameObject DressReddot = null!, BatchReddot = null!;
    public FlagButton CloseBtn = null!;
}

/// <summary>The weapons or the armour: the chosen piece above a bag of all there are.</summary>
/// <param name="type"><see cref="EquipMgr.WeaponType"/> or <see cref="EquipMgr.ArmorType"/>.</param>
/// <param name="guideFlag">What the guide calls the best piece's cell.</param>
public abstract class EquipPanel<TBinding>(int type, Refusals refusals, string guideFlag) : BagPanel<TBinding>
    where TBinding : EquipPanelBinding, new()
{
    /// <summary>
    /// Must be the id of a piece that has a cell in the bag once it is drawn, since onSelectItem
    /// looks the old cell up without a check.
    /// </summary>
    private int selectId;

    protected static EquipMgr Mgr => EquipMgr.Ins;

    protected abstract int DressedId { get; }

    /// <summary>The piece that would be better to wear, or 0.</summary>
    protected abstract int BetterId { get; }

    protected abstract long OwnedTotal { get; }

    private Holding Selected => HoldingOf(selectId);

    protected override Holding HoldingOf(int itemId) => Mgr.GetHolding(itemId);

    /// <summary>
    /// Null for another panel's flag, and also while there is no best cell.
    /// </summary>
    public override Transform? GetGuideTransform(string flag) => flag == guideFlag ? BestCell()?.Transform : null;

    protected override void AddEvent()
    {
        base.AddEvent();
        Listen(_uib.CloseBtn.onClick, (_, _) => Leave(_uib.popupRoot));
        Listen(_uib.DressBtn.onClick, _ => onClickDress());
        Listen(_uib.LevelupBtn.onClick, onClickLevelupOrCompound);
        Listen(_uib.LevelupBtn.onLongPress, (_, _) => onLongPressLevelup());
        Listen(_uib.LevelupBatch.onClick, _ => onClickLeveupBatch());
        Listen(EventID.EQUIP_CHANGE, onEquipChange);
        Listen(EventID.EQUIP_DRESS, onEquipChange);
        // Moves only the dots; the texts and buttons wait for one of the two events above.
        Listen(EventID.HERO_REDDOT, InitReddot);
    }

    protected override void Open(object[] args)
    {
        Enter(_uib.popupRoot);
        // Set before Refresh, because the card, the cells and the dots all read it. Without a worn
        // piece the first of the kind is chosen, so the kind must have at least one id.
        selectId = DressedId > 0 ? DressedId : Kind.Ids[0];
        Refresh();
        if (DressedId > 0) _uib.StartRoutine(ScrollToDressed());
    }

    protected override void ShowCell(CollectibleCell cell, Holding item) => cell.Tile.IsChosen = item.Id == selectId;

    protected override void onSelectItem(int itemId)
    {
        // The mark leaves the old cell before selectId is overwritten. A tap on the chosen cell
        // therefore clears its mark and sets it again.
        bagItemTemps[selectId].Tile.IsChosen = false;
        bagItemTemps[selectId = itemId].Tile.IsChosen = true;
        InitInfo();
        InitReddot();
    }

    private IEnumerator<Wait> ScrollToDressed()
    {
        foreach (CollectibleCell passed in bagItemTemps.Values) Curtain.Cover(passed.GameObject);
        yield return Wait.Frame;
        // The worn id is read after the frame has passed, so a change in between is followed, and
        // a piece without a cell leaves the bag where it is.
        if (bagItemTemps.TryGetValue(DressedId, out CollectibleCell? cell)) _uib.ScollRect.Nevigate(cell.Rect);
    }

    // ---- Showing

    private void onEquipChange()
    {
        // A list that brings both changed pieces and a changed worn id raises both events, so this
        // may run twice for one reply.
        Asking.Answered();
        Refresh();
    }

    private void Refresh()
    {
        // The dots come last because they are set on the bag's cells.
        InitInfo();
        InitBag();
        InitReddot();
    }

    private void InitInfo()
    {
        Holding item = Selected;
        // This is what the chosen piece grants if worn, not what the worn one grants.
        int worn = Mgr.GetDressedBonus(selectId);
        // A chosen piece at 800 against a worn one at 500 gives 300, shown behind the bonus. It is
        // 0, and nothing is added, when the piece is not owned, nothing is worn, or the chosen
        // piece is the worn one.
        int gain = item.IsOwned && DressedId > 0 ? worn - Mgr.GetDressedBonus(DressedId) : 0;
        _uib.ItemCard.Show(item);
        _uib.OwnedEffectTxt.Content = BonusText.Bright(Kind.Attribute, Kind.OwnedBonus(selectId, item.Level));
        _uib.EquipEffectTxt.Content = BonusText.Bright(Kind.Attribute, worn);
        if (gain != 0) _uib.EquipEffectTxt.Content += $"    {BonusText.Difference(Kind.Attribute, gain)}";
        _uib.TotalOwnedEffectTxt.Content = BonusText.Total(BonusText.Line(Kind.Attribute, OwnedTotal));

        // The flag comes back with the tap, and onClickLevelupOrCompound decides by it; text,
        // picture and flag must change together.
        _uib.LevelupBtn.flag = item.IsAtTop ? "compound" : "levelup";
        _uib.LevelupBtn.GetComponent<Image>()!.Picture = item.IsAtTop ? GameConfig.Image_Btn_Yellow : GameConfig.Image_Btn_Blue;
        _uib.LevelupTxt.Content = item.IsAtTop ? "合成" : "升级";
        _uib.LevelupBtn.ShowUsable(item.CanGrow);
        _uib.DressTxt.Content = item.IsWorn ? "已装备" : "装备";
        _uib.DressBtn.ShowUsable(item.IsOwned && !item.IsWorn);
        _uib.LevelupBatch.ShowUsable(Mgr.CanAnyLevelUp(type));
    }

    private void InitReddot()
    {
        // Asked once, ahead of the loop, since finding it goes through the owned pieces. With 0 no
        // cell gets a dot.
        int better = BetterId;
        foreach ((int id, CollectibleCell cell) in bagItemTemps) cell.Tile.HasDot = id == better;
        _uib.DressReddot.SetActive(better == selectId);
        _uib.BatchReddot.SetActive(Mgr.CanAnyLevelUp(type));
    }

    // ---- Taps

    private void onClickLevelupOrCompound(string flag)
    {
        if (flag == "compound") onClickCompound();
        else onClickLevelup(waits: true);
    }

    /// <summary>A held button does not wait for replies, which the server allows for: the waiting view would end the hold.</summary>
    private void onLongPressLevelup() => onClickLevelup(waits: false);

    private void onClickLevelup(bool waits)
    {
        // The order matters: for a piece at its top level CanGrow speaks of merging, so the top
        // must be refused before CanGrow is asked. A long press gets here without the flag being
        // looked at, so a piece at its top can arrive.
        if (!Selected.IsOwned) Asking.Refuse(refusals.NotOwned);
        else if (Selected.IsAtTop) Asking.Refuse("已满级");
        else if (!Selected.CanGrow) Asking.Refuse(refusals.TooFew);
        else Asking.Send(() => Mgr.ReqEquipStrength(selectId), waits, SoundId.LevelUp);
    }

    private void onClickCompound()
    {
        // Copies are compared before CanGrow to tell two refusals apart. With a cost of 5, 3
        // copies are too few; 5 copies that still cannot grow mean there is nothing further to
        // merge into.
        if (!Selected.IsAtTop) Asking.Refuse("未满级");
        else if (Selected.Copies < Selected.Cost) Asking.Refuse(refusals.TooFew);
        else if (!Selected.CanGrow) Asking.Refuse(refusals.BestOfLine);
        else Asking.Send(() => Mgr.ReqEquipCompound(selectId));
    }

    private void onClickDress()
    {
        if (Selected.IsWorn) Asking.Refuse("重复装备");
        else if (!Selected.IsOwned) Asking.Refuse(refusals.NotOwned);
        else Asking.Send(() => Mgr.ReqEquipPuton(selectId));
    }

    private void onClickLeveupBatch()
    {
        if (Mgr.CanAnyLevelUp(type)) Asking.Send(() => Mgr.ReqEquipStrengthBatch(type));
        else Asking.Refuse(refusals.NothingToLevel);
    }
}
