/*
 * Runs a page of slots above a bag for the manager that Feature supplies. Clicks show a refusal or
 * send a request through Asking; the manager's Change and Dress events then call OnAnswer, which
 * ends the wait and redraws slots and bag. A newly opened slot is handed over in
 * Mgr.WaitUnlockSlotIndex, which Open and onSlotUnlock act on and PlayUnlock consumes.
 */
namespace Kestrune.Client;

public abstract class SlotPanelBinding : BagPanelBinding
{
    public Text OwnedEffectTxt = null!;
    public SlotCell[] Dresses = null!;
    public AnimatedButton BatchLevelUpBtn = null!;
    public GameObject BatchLevelReddot = null!;
}

/// <summary>The page of companions or skills: their slots above their bag.</summary>
public abstract class SlotPanel<TBinding> : BagPanel<TBinding> where TBinding : SlotPanelBinding, new()
{
    /// <summary>
    /// The latest jump of the page, null before the first. While it is alive, the unlock animation
    /// is left to its OnComplete.
    /// </summary>
    private Tween? _punch;

    protected abstract SlotFeature Feature { get; }

    /// <summary>What the guide calls the best item's cell and the second slot.</summary>
    protected abstract (string BestItem, string SecondSlot) GuideFlags { get; }

    /// <summary>Otherwise it jumps only to present a new slot.</summary>
    protected virtual bool AlwaysJumps => false;

    protected override CollectibleKind Kind => Mgr.Kind;
    private ISlotMgr Mgr => Feature.Mgr;

    protected override Holding HoldingOf(int itemId) => Mgr.GetHolding(itemId);

    protected override void AddEvent()
    {
        base.AddEvent();
        foreach ((int index, SlotCell slot) in _uib.Dresses.Index())
        {
            Listen(slot.Button.onClick, _ => onSelectDress(index));
            Listen(slot.sub.onClick, _ => onTakeOffItem(index));
        }
        Listen(_uib.BatchLevelUpBtn.onClick, _ => onClickBatchLevelup());
        Listen(Mgr.Events.Change, OnAnswer);
        Listen(Mgr.Events.Dress, OnAnswer);
        Listen(Mgr.Events.Reddot, InitReddot);
        Listen<int>(Mgr.Events.SlotUnlock, _ => onSlotUnlock());
    }

    protected override void Open(object[] args)
    {
        // -1 means that no slot waits, while 0 is a real index, hence the test for >= 0.
        if (AlwaysJumps || Mgr.WaitUnlockSlotIndex >= 0) Jump();
        InitInfo();
        InitBag();
        InitReddot();
    }

    /// <summary>
    /// Finds what the guide is to point at, and changes the page on the way: it plays the second
    /// slot's unlock or hides the best cell's state button. An unknown flag, or no best cell, gives
    /// null.
    /// </summary>
    public override Transform? GetGuideTransform(string flag)
    {
        if (flag == GuideFlags.SecondSlot)
        {
            // Marks slot 1 as waiting so that PlayUnlock animates it even if no unlock was
            // pending; PlayUnlock sets the index back to -1.
            Mgr.WaitUnlockSlotIndex = 1;
            PlayUnlock();
            return _uib.Dresses[1].Transform;
        }
        bool isSpare = flag == "BestSpare";
        // BestSpare is understood by every panel, whereas the flag for the best item differs by
        // subclass.
        if ((flag != GuideFlags.BestItem && !isSpare) || BestCell(isSpare) is not { } cell) return null;

        // The guide wants the detail opened, and the plus lies within its hole.
        cell.state.GameObject.SetActive(false);
        return cell.Transform;
    }

    protected override void ShowCell(CollectibleCell cell, Holding item)
    {
        cell.ShowState(item);
        // The handler keeps the holding as it was when the cell was drawn. Whether a click wears
        // or takes off therefore follows IsWorn at that moment, until OnAnswer redraws the bag.
        cell.state.onClick.SetListener(_ => onSelectState(item));
    }

    private void onSelectState(Holding item)
    {
        if (item.IsWorn) onTakeOffItem(Mgr.GetDressedIndex(item.Id));
        else Feature.PutOn(item.Id);
    }

    protected override void onSelectItem(int itemId) => Feature.ShowDetail(itemId);

    private void Jump()
    {
        // A jump under way isn't started again; its own OnComplete will still play the waiting
        // unlock.
        if (_punch is { IsAlive: true }) return;
        _punch = PopupMotion.Jump(_uib.popupRoot).OnComplete(PlayUnlock);
    }

    private void PlayUnlock()
    {
        // The index is taken and cleared before playing, so one unlock plays once: a second call
        // finds -1 and does nothing.
        int index = Mgr.WaitUnlockSlotIndex;
        Mgr.WaitUnlockSlotIndex = -1;
        if (index >= 0) _uib.Dresses[index].PlayUnlock();
    }

    private void InitInfo()
    {
        _uib.OwnedEffectTxt.Content = BonusText.Total(BonusText.Line(Kind.Attribute, Mgr.GetOwnedAttrVal()));
        InitDress();
    }

    private void InitDress()
    {
        foreach ((int index, SlotCell slot) in _uib.Dresses.Index()) slot.Show(Mgr, index);
        _uib.BatchLevelUpBtn.ShowUsable(Mgr.CanAnyLevelUp());
    }

    private void InitReddot() => _uib.BatchLevelReddot.SetActive(Mgr.HasBatchReddot());

    private void OnAnswer()
    {
        Asking.Answered();
        InitInfo();
        InitBag();
    }

    private void onSlotUnlock()
    {
        InitInfo();
        // The slots are redrawn first, so the animation plays over a slot already shown as open.
        // During a jump it is left to OnComplete.
        if (_punch is not { IsAlive: true }) PlayUnlock();
    }

    private void onSelectDress(int index)
    {
        // A locked slot answers with the manager's tip and a filled one opens its detail; a click
        // on an open, empty slot does nothing.
        if (Mgr.IsSlotLock(index))
        {
            Asking.Refuse(Mgr.GetSlotLockTips(index));
        }
        else if (Mgr.GetDress(index) != 0)
        {
            Feature.ShowDetail(Mgr.GetDress(index));
            SoundMgr.Ins.PlayByAudioId(SoundId.Click);
        }
    }

    private void onTakeOffItem(int index)
    {
        // Reached from a slot's own button and from a worn item's cell in the bag. The slot is
        // read at the click, since it may have changed after it was drawn.
        if (Mgr.GetDress(index) == 0) Asking.Refuse(Feature.NothingToTakeOff);
        else Asking.Send(() => Mgr.TakeOff(index));
    }

    private void onClickBatchLevelup()
    {
        if (Mgr.CanAnyLevelUp()) Asking.Send(Mgr.LevelUpAll);
        else Asking.Refuse(Feature.Refusals.NothingToLevel);
    }
}
