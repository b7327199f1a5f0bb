namespace Kestrune.Client;

/// <summary>How many of an item the player owns. A tap explains the item.</summary>
public sealed class CurrencyCounter : ItemAmount, IPointerClick
{
    protected override void ShowNumber() => Label.Content = AttrUtil.Short(Owned);

    public void OnPointerClick(PointerEvent e) => EventDispatcher.TriggerEvent(EventID.COMMONUI_CLICK_ITEM, Transform, Item);
}
