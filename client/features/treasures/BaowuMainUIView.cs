/*
 * Shows what is worn of each treasure type, the attack bonus of all that is owned and how many
 * treasures were found. Opening the window and the four treasure events it listens to lead to the
 * same full refresh, which reads everything anew from TreasureMgr. The window therefore keeps no
 * copy of the state that would have to be updated piece by piece.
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
        Listen(_uib.btnBaowuBook.onClick, (_, _) => OnBtnBaowuBookClick());
        Listen(_uib.btnClose.onClick, (_, _) => OnBtnCloseClick());
        Listen(EventID.TREASURE_CHANGE, RefreshBaowuInfo);
        Listen<int, int, int>(EventID.TREASURE_DRESS_CHANGE, OnBaowuChanged);
        Listen<int>(EventID.TREASURE_UNLOCK, _ => RefreshBaowuInfo());
        Listen<int>(EventID.TREASURE_LEVELUP, _ => RefreshBaowuInfo());
    }

    protected override void Open(object[] args)
    {
        Enter(_uib.popupRoot);
        RefreshBaowuInfo();
    }

    private static void OnBtnBaowuBookClick() => UIRoot.ShowUI<BaowuBookUIView>();
    private void OnBtnCloseClick() => Leave(_uib.popupRoot);

    /// <summary>The altars of the other types float on undisturbed.</summary>
    private void OnBaowuChanged(int type, int before, int now) => RefreshBaowuInfo();

    private void RefreshBaowuInfo()
    {
        IReadOnlyList<TreasureTypeConfig> types = TreasureTypeConfigTable.Ins.Rows;
        // Zip pairs altars and types by position and stops at the shorter of the two, so the order
        // of baowuItems decides which type an altar shows.
        foreach ((BaowuItem altar, TreasureTypeConfig type) in _uib.baowuItems.Zip(types)) altar.RefreshBaowu(type);
        _uib.WornEffect.ShowRows(types, (row, type) => row.Show(Mgr, type.TypeId, type.TypeDescription));
        // Only the attack percentage is read, as KeepsakeText prints one number behind the names
        // of both attributes.
        _uib.OwnedEffectTxt.Content = KeepsakeText.Total(Mgr.Attrs[AttrId.AtkPercent]);
        _uib.FoundTxt.Content = $"{Mgr.FoundCount}/{Mgr.AllTreasureCount}";
    }
}
