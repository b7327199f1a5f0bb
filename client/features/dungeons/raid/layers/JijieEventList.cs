/*
 * Lays out the cards of a layer and marks the chosen one. Show comes first on either path: it
 * stores the cards, and both PlaceOf and the marking depend on their number and order. Cards to
 * choose from then slide in, while a won card stands in its place at once.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>The one to three cards of a layer, side by side.</summary>
public sealed class JijieEventList : UIParts
{
    private const float CardY = -80, OffScreen = 500, SlideTime = 0.3f, SlideDelay = 0.1f;

    /// <summary>
    /// Row n - 1 holds the places for n cards, centred on 0.
    /// </summary>
    private static readonly float[][] _places = [[0], [-135, 135], [-242, 0, 242]];

    public JijieEventListItem[] itemList = [];

    private List<RaidEvent> _cards = [];

    /// <summary>
    /// The second of three cards gets _places[2][1], which is 0. The card must be among those
    /// shown, or the index is -1 and the lookup throws.
    /// </summary>
    public Vector2 PlaceOf(RaidEvent card) => new(_places[_cards.Count - 1][_cards.IndexOf(card)], CardY);

    public void ShowEventForSelect(List<RaidEvent> cards, int level)
    {
        Show(cards, level);
        SetEventItemSelected(null);
        foreach ((int index, RaidEvent card) in cards.Index())
        {
            RectTransform rect = itemList[index].Rect;
            rect.AnchoredPosition = new Vector2(OffScreen, CardY);
            // Each card starts 0.1 seconds after the one before, so a third card sets off at 0.2
            // and arrives at 0.5.
            Tween.MoveX(rect, PlaceOf(card).X, SlideTime).Ease(Ease.InOutCirc).Delay(index * SlideDelay).Unscaled();
        }
    }

    public void ShowRewardEvent(RaidEvent card, int level)
    {
        Show([card], level);
        itemList[0].SetEventSelected(card, shines: false);
        itemList[0].Rect.AnchoredPosition = PlaceOf(card);
    }

    public void SetEventItemSelected(RaidEvent? selected)
    {
        // Only the cards in use are marked; the hidden rest may hold no card or an old one.
        foreach (JijieEventListItem item in itemList[.._cards.Count]) item.SetEventSelected(selected, shines: true);
    }

    private void Show(List<RaidEvent> cards, int level)
    {
        _cards = cards;
        foreach ((int index, JijieEventListItem item) in itemList.Index())
        {
            // A slide still running from an earlier layout would go on moving the card away from
            // its new place.
            Tween.KillAll(item.Rect);
            item.GameObject.SetActive(index < cards.Count);
            if (index < cards.Count) item.ShowEventInfo(cards[index], level);
        }
    }
}
