/*
 * Runs the tabs of the collection window, with their red dots and the attack and health sums. Tab
 * buttons, dots and contents are matched by index, so the three arrays must share one order.
 * ShowContent keeps the visible tab in _curContent, and CollectionMgr events are passed to that
 * one. A tab in the background catches up when it is shown, because Show updates its rows.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class CollectionUIBingding : BaseUIBinding
{
    public RectTransform PanelContent = null!;
    public Toggle[] TabBtns = [];
    public GameObject[] RedPoints = [];
    public CollectionTabContent[] TabContents = [];
    public Text AttackSum = null!, HealthSum = null!;
    public FlagButton CloseBtn = null!;
}

/// <summary>The collection: sets of equipment, skills and companions, each kind on a tab.</summary>
public sealed class CollectionUIView : BaseUI<CollectionUIBingding>
{
    private CollectionTabContent? _curContent;
    private ScrollView? _guideScorllRect;

    protected override string _resKey => "UIAssets/Collection/CollectionUIView";

    protected override void Open(object[] args)
    {
        // FindIndex gives -1 when no tab has a set ready; Max turns that into tab 0.
        int tab = Math.Max(0, Array.FindIndex(_uib.TabContents, HasWork));
        // Set silently so that the listener does not show the tab as well; ShowContent below does
        // it.
        _uib.TabBtns[tab].SetSilently(true);
        ShowContent(tab);
        RedPointUpdate();
        Enter(_uib.PanelContent);
    }

    /// <summary>The guide may point only when the window stands still.</summary>
    protected override void TriggerOpenedEvent() =>
        Tween.After(PopupMotion.Seconds, base.TriggerOpenedEvent).Unscaled().Link(_uib);

    protected override void AddEvent()
    {
        foreach ((int tab, Toggle button) in _uib.TabBtns.Index())
            Listen(button.onValueChanged, isOn =>
            {
                // The toggle that goes off reports too, and only the one that goes on picks a tab.
                if (isOn) ShowContent(tab);
            });
        Listen(_uib.CloseBtn.onClick, (_, _) => ClosePanel());
        Listen(EventID.CollectionRedPointUpdate, RedPointUpdate);
        // A member may arrive or grow while the window is open.
        Listen(EventID.CollectionRedPointUpdate, () => _curContent?.UpdateCollectionList());
        Listen(EventID.CollectionListUpdate, () => _curContent?.UpdateCollectionList());
        Listen<CollectionDto>(EventID.CollectionItemUpdate, set => _curContent?.UpdateCollectionItem(set));
    }

    /// <summary>The list holds still while the guide points into it.</summary>
    public override Transform? GetGuideTransform(string flag)
    {
        Transform? target = transform?.Find(flag);
        // If the flag is not found, the field becomes null and ResetGuideTransform does nothing.
        _guideScorllRect = target?.GameObject.GetComponentInParent<ScrollView>();
        _guideScorllRect?.Enabled = false;
        return target;
    }

    public override void ResetGuideTransform(string flag) => _guideScorllRect?.Enabled = true;

    private static bool HasWork(CollectionTabContent tab) => CollectionMgr.Ins.TypeRedPoint(tab.CollectionType) > 0;

    private void ShowContent(int tab)
    {
        // Hide comes first: for the tab already shown, the other order would leave it hidden.
        _curContent?.Hide();
        _curContent = _uib.TabContents[tab];
        _curContent.Show();
    }

    private void ClosePanel() => Leave(_uib.PanelContent);

    /// <summary>The sums in the head change only together with the dots.</summary>
    private void RedPointUpdate()
    {
        // HasWork asks CollectionMgr by type, so tabs that have no rows yet get their dots too.
        foreach ((GameObject dot, CollectionTabContent tab) in _uib.RedPoints.Zip(_uib.TabContents)) dot.SetActive(HasWork(tab));
        _uib.AttackSum.Content = Sum(AttrId.AtkPercent);
        _uib.HealthSum.Content = Sum(AttrId.HpPercent);

        static string Sum(int attrId) => "+" + ExactBonus.Value(attrId, CollectionMgr.Ins.Attrs[attrId]);
    }
}
