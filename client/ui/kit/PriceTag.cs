using System.Numerics;

namespace Kestrune.Client;

/// <summary>What something costs; red while the player can't pay it.</summary>
public sealed class PriceTag : ItemAmount, IPrice
{
    private static readonly Color _tooDear = new(0xc8, 0x14, 0x14);

    private BigInteger _cost;
    private Color _outline;

    /// <summary>Reads "owned/cost", as materials do.</summary>
    public bool ShowsOwned { get; set; }

    public bool IsAffordable => Owned >= _cost;

    protected override void Awake() => _outline = Label.OutlineColor;

    public void Show(int itemId, BigInteger cost)
    {
        bool wasFree = _cost <= 0;
        _cost = cost;
        Item = itemId;
        if (wasFree) WarnOfPrice();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        WarnOfPrice();
    }

    /// <summary>A second click that was meant for the free button must not pay.</summary>
    private void WarnOfPrice()
    {
        if (_cost > 0 && IsActiveAndEnabled) PointerInput.Renew(GameObject);
    }

    /// <summary>Red reads on green and grey alike only with white around it.</summary>
    public static void Paint(Text price, bool isAffordable, Color outline) =>
        (price.Color, price.OutlineColor) = isAffordable ? (Color.White, outline) : (_tooDear, Color.White);

    protected override void ShowNumber()
    {
        // What costs diamonds or league gear is told to the last one.
        string cost = Item is ItemId.Diamond or ItemId.LeagueGear ? $"{_cost}" : AttrUtil.Short(_cost);
        Label.Content = ShowsOwned ? $"{AttrUtil.Short(Owned)}/{cost}" : cost;
        Paint(Label, IsAffordable, _outline);
    }
}

public static class PriceTags
{
    /// <summary>Sets the price inside a button or a card.</summary>
    public static void ShowPrice(this Component holder, int itemId, BigInteger cost) =>
        holder.GameObject.GetComponentInChildren<PriceTag>(includeInactive: true)!.Show(itemId, cost);
}
