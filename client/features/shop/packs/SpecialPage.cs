namespace Kestrune.Client;

/// <summary>The special shop. Its cards share the page, however high that is, and scroll when there are too many for it.</summary>
public sealed class SpecialPage : GiftPage
{
    private const float LeastForACard = 380;

    private int _cards;

    protected override void Draw(List<(ShopPack Pack, int Bought)> offers)
    {
        _cards = offers.Count;
        base.Draw(offers);
    }

    protected override void Update() => Content.Height = Math.Max(Rect.Height, _cards * LeastForACard);
}
