/*
 * Draws the altars, the effects of the worn treasures, the total bonus and the count of those
 * found. Every listed treasure event ends in RefreshBaowuInfo, as does Open, so there is a single
 * path that fills the window. It takes all its values from TreasureMgr, which stores a reply
 * before it raises these events.
 */
namespace Kestrune.Client;

public sealed class BaowuMainUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public BaowuItem[] baowuItems = null!;
    public WornEffectRow WornEffect = null!;
    public Text OwnedEffectTxt = null!, FoundTxt = null!;
    public FlagButton btnBaowuBook = null!, btnClose = null!;
}

/// <summary>The shrine of treasures: an altar for each type, with the one that is worn.</summary>
public sealed class BaowuMainUIView : BaseUI<BaowuMainUIBingding>
{
    protected override string _resKey => "UIAssets/Baowu/BaowuMainUiView";

    private static TreasureMgr Mgr => TreasureMgr.Ins;

    protected override void AddEvent()
    {
        Listen(_uib.btnBaowuBook.onClick, (_, _) => UIRoot.ShowUI<BaowuBookUIView>());
        Listen(_uib.btnClose.onClick, (_, _) => Leave(_uib.popupRoot));
        Listen(EventID.TREASURE_CHANGE, RefreshBaowuInfo);
        // The type and the old and new ids are ignored, since the refresh redraws all types
        // anyway.
        Listen<int, int, int>(EventID.TREASURE_DRESS_CHANGE, (_, _, _) => RefreshBaowuInfo());
        Listen<int>(EventID.TREASURE_UNLOCK, _ => RefreshBaowuInfo());
        Listen<int>(EventID.TREASURE_LEVELUP, _ => RefreshBaowuInfo());
    }

    protected override void Open(object[] args)
    {
        Enter(_uib.popupRoot);
        RefreshBaowuInfo();
    }

    private void RefreshBaowuInfo()
    {
        IReadOnlyList<TreasureTypeConfig> types = TreasureTypeConfigTable.Ins.Rows;
        // Altars and types are matched by index alone; surplus altars or types beyond the shorter
        // list are passed over.
        foreach ((BaowuItem altar, TreasureTypeConfig type) in _uib.baowuItems.Zip(types)) altar.RefreshBaowu(type);
        _uib.WornEffect.ShowRows(types, (row, type) => row.Show(Mgr, type.TypeId, type.TypeDescription));
        _uib.OwnedEffectTxt.Content = KeepsakeText.Total(Mgr.Attrs[AttrId.AtkPercent]);
        _uib.FoundTxt.Content = $"{Mgr.FoundCount}/{Mgr.AllTreasureCount}";
    }
}
