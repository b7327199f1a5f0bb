/*
 * Offers the slots of one manager and puts the popup's item into the one that is clicked. InitInfo
 * draws the cells, a click reaches onPuton with the cell's index, and the base popup closes once
 * the manager's Dress event arrives.
 */
namespace Kestrune.Client;

public abstract class SlotChooserBinding : SlotPopupBinding
{
    public SlotCell[] Dresses = null!;
}

/// <summary>Asks which slot a companion or skill is to take when none is free.</summary>
public abstract class SlotChooser<TBinding> : SlotPopup<TBinding> where TBinding : SlotChooserBinding, new()
{
    protected override void AddEvent()
    {
        base.AddEvent();
        foreach ((int index, SlotCell slot) in _uib.Dresses.Index()) Listen(slot.Button.onClick, _ => onPuton(index));
    }

    protected override void InitInfo()
    {
        foreach ((int index, SlotCell slot) in _uib.Dresses.Index()) slot.Offer(Mgr, index);
        // An item that isn't owned is drawn at level 0, bonus included.
        ShowItem(Item.IsOwned ? Item : Item with { Level = 0 });
        // Has to follow ShowItem, which writes copies and cost into this same text.
        if (Item.IsAtTop) _uib.ItemCard.ShowProgressTxt.Content = "最高等级";
    }

    private void onPuton(int index)
    {
        if (Mgr.IsSlotLock(index)) Asking.Refuse("尚未解锁");
        else Feature.PutOn(ItemId, index);
    }
}
