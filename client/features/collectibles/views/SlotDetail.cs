/*
 * Shows one item with buttons to wear it, take it off, level it up or merge it. A click checks the
 * holding, then either shows a refusal or sends a request through Asking. The manager's Change
 * event brings OnAnswer, which ends the wait and redraws from the manager; its Dress event closes
 * the window through the base popup. Subclasses supply the wear button and may extend InitInfo.
 */
namespace Kestrune.Client;

public abstract class SlotDetailBinding : SlotPopupBinding
{
    public Text LoreTxt = null!;
    public AnimatedButton TakeoffBtn = null!, LevelupBtn = null!, CompoundBtn = null!;

    /// <summary>The button that puts it on.</summary>
    public abstract AnimatedButton Wear { get; }
}

/// <summary>One companion or skill, with all that can be done to it.</summary>
public abstract class SlotDetail<TBinding> : SlotPopup<TBinding> where TBinding : SlotDetailBinding, new()
{
    protected override void AddEvent()
    {
        base.AddEvent();
        Listen(_uib.Wear.onClick, _ => Feature.PutOn(ItemId));
        Listen(_uib.TakeoffBtn.onClick, _ => onClickTakeOff());
        Listen(_uib.LevelupBtn.onClick, _ => onClickLevelup(isHeld: false));
        Listen(_uib.CompoundBtn.onClick, _ => onClickCompound());
        Listen(_uib.LevelupBtn.onLongPress, (_, _) => onLongPressLevelup());
        Listen(Mgr.Events.Change, OnAnswer);
    }

    private void OnAnswer()
    {
        Asking.Answered();
        InitInfo();
    }

    protected override void InitInfo()
    {
        Holding item = Item;
        ShowItem(item);
        _uib.LoreTxt.Content = ItemConfigTable.Ins.GetConfigItemById(ItemId)?.Desc ?? "";
        // IsAtTop shows just one of level-up and merge, and IsWorn just one of take-off and wear.
        // The click handlers check the holding again and don't rely on the usable look.
        ShowButton(_uib.LevelupBtn, !item.IsAtTop, item.CanGrow);
        ShowButton(_uib.CompoundBtn, item.IsAtTop, item.CanGrow);
        ShowButton(_uib.Wear, !item.IsWorn, item.IsOwned);
        ShowButton(_uib.TakeoffBtn, item.IsWorn, usable: true);
    }

    private static void ShowButton(AnimatedButton button, bool shown, bool usable)
    {
        button.GameObject.SetActive(shown);
        button.ShowUsable(usable);
    }

    private void onClickTakeOff()
    {
        if (Item.IsWorn) Asking.Send(() => Mgr.TakeOff(Mgr.GetDressedIndex(ItemId)));
        else Asking.Refuse("已经卸下");
    }

    private void onClickLevelup(bool isHeld)
    {
        if (!Item.IsOwned) Asking.Refuse(Feature.Refusals.NotOwned);
        else if (Item.IsAtTop || !Item.CanGrow) Asking.Refuse("材料不足");
        else Asking.Send(() => Mgr.LevelUp(ItemId), waits: !isHeld);
    }

    /// <summary>One request at a time.</summary>
    private void onLongPressLevelup()
    {
        // A held press is sent with waits off, so it is this test of CurState that keeps a new
        // request back while another is under way.
        if (Mgr.CurState == 0) onClickLevelup(isHeld: true);
    }

    private void onClickCompound()
    {
        // Copies are tested first, so 3 of 5 copies is refused as too few even at the end of a
        // line. BestOfLine is reached only when the copies suffice and the item still can't grow.
        if (Item.Copies < Item.Cost) Asking.Refuse(Feature.Refusals.TooFew);
        else if (!Item.CanGrow) Asking.Refuse(Feature.Refusals.BestOfLine);
        else Asking.Send(() => Mgr.Merge(ItemId));
    }
}
