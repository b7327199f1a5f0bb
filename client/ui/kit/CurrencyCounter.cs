namespace Kestrune.Client;

/// <summary>How many of an item the player owns. A tap explains the item.</summary>
public sealed class CurrencyCounter : ItemAmount, IPointerClick
{
    /// <summary>Counts up to this one are written in full.</summary>
    public int PlainUpTo { get; set; }

    protected override void ShowNumber() => Label.Content = Owned <= PlainUpTo ? $"{Owned}" : AttrUtil.Short(Owned);

    public void OnPointerClick(PointerEvent e) => ItemFace.Explain(Transform, Item);
}
