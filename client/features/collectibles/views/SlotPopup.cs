/*
 * Carries what popups about a single item share: Open takes the id from its arguments, plays the
 * entrance and calls the subclass's InitInfo. Only the id is stored; Item asks the manager at each
 * reading, so a redraw picks up new levels and copies. The window goes when the player closes it
 * or when the manager reports a change of dress.
 */
namespace Kestrune.Client;

public abstract class SlotPopupBinding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public HoldingCard ItemCard = null!;
    public Text OwnedEffectTxt = null!;
    public FlagButton CloseBtn = null!;
}

/// <summary>A popup about one companion or skill. It has done its work when a slot changes.</summary>
public abstract class SlotPopup<TBinding> : BaseUI<TBinding> where TBinding : SlotPopupBinding, new()
{
    protected abstract SlotFeature Feature { get; }
    protected ISlotMgr Mgr => Feature.Mgr;
    protected int ItemId { get; private set; }
    protected Holding Item => Mgr.GetHolding(ItemId);

    /// <summary>
    /// Takes the id a third of the way into the list, index 10 of 30. The kind needs at least one
    /// id.
    /// </summary>
    public override object[] SampleArgs => [Mgr.Kind.Ids[Mgr.Kind.Ids.Count / 3]];

    protected abstract void InitInfo();

    protected override void AddEvent()
    {
        Listen(_uib.CloseBtn.onClick, (_, _) => Leave(_uib.popupRoot));
        Listen(Mgr.Events.Dress, onDressChange);
    }

    private void onDressChange()
    {
        Asking.Answered();
        Dismiss(_uib.popupRoot);
    }

    /// <summary>[item id]</summary>
    protected override void Open(object[] args)
    {
        // Must be set before InitInfo, because Item looks up this id.
        ItemId = (int)args[0];
        Enter(_uib.popupRoot);
        InitInfo();
    }

    protected void ShowItem(Holding item)
    {
        _uib.ItemCard.Show(item);
        // With a cost below 1 there is nothing to collect towards, so the count that Show has just
        // written is replaced.
        if (item.Cost < 1) _uib.ItemCard.ShowProgressTxt.Content = "最高等级";
        _uib.OwnedEffectTxt.Content = BonusText.Bright(Mgr.Kind.Attribute, Mgr.Kind.OwnedBonus(item.Id, item.Level));
    }
}
