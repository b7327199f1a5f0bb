namespace Kestrune.Client;

/// <summary>How many of an item the player owns. A tap explains the item.</summary>
public sealed class CurrencyCounter : ItemAmount, IPointerClick
{
    protected override void ShowNumber() => Label.Content = AttrUtil.Short(Owned);

    public void OnPointerClick(PointerEvent e) => ItemFace.Explain(Transform, Item);
}
