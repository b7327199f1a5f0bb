/*
 * Fills one card from an event and reports taps on it. ShowEventInfo remembers the event, and
 * SetEventSelected compares it with the chosen one, so each card finds out for itself whether it
 * is marked. A tap marks nothing directly: it raises an event, and HeroEventUIView answers by
 * marking the cards through their list.
 */
namespace Kestrune.Client;

/// <summary>The card of an event: whom to fight, and what for.</summary>
public sealed class JijieEventListItem : UIParts
{
    public GameObject bgKuang_1 = null!, bgKuang_2 = null!, bgSelected = null!, selectedLight = null!;
    public GameObject strongText = null!, rewardText = null!;
    public Text nameText = null!, attrText = null!;
    public IconImage eventIcon = null!, attrIcon = null!;
    public FlagButton btnSelect = null!;

    private RaidEvent? _card;

    /// <param name="level">The raid's.</param>
    public void ShowEventInfo(RaidEvent card, int level)
    {
        _card = card;
        // Borrowed for its icon, name and percentage, so a card words a gain as the list of gains
        // does.
        var gain = new JijieAttrItemInfo(card.Row.AttrReward, card.Row.AmountAt(level), isNew: false);
        bool isForNecklace = card.Row.EventType == Raid.ForNecklace;
        nameText.Content = card.Battle.Name;
        eventIcon.SetIconKey(card.Battle.Image);
        attrIcon.SetIconKey(gain.Icon);
        // A rise in quality has no percentage to show, so it gets a fixed text.
        attrText.Content = gain.attrId == Raid.QualityUp ? "强化品质"
            : $"{gain.Name}\n{gain.Amount}{(isForNecklace ? "\n(项链属性)" : "")}";
        strongText.SetActive(!isForNecklace);
        rewardText.SetActive(isForNecklace);
        bgKuang_1.SetActive(card.Row.Quality != 2);
        bgKuang_2.SetActive(card.Row.Quality == 2);
        btnSelect.onClick.SetListener((_, _) => EventDispatcher.TriggerEvent(EventID.HEROSTAGE_SELECTEVENT, card));
    }

    public void SetEventSelected(RaidEvent? selected, bool shines)
    {
        // Null clears the mark, since a filled card never equals it.
        bgSelected.SetActive(_card == selected);
        selectedLight.SetActive(_card == selected && shines);
    }
}
