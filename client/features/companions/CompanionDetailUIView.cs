/*
 * Extends the shared item popup with a companion's figure, its attack and attack speed, and two
 * tags for its types. InitInfo lets the base draw first, then reads CompanionMgr and the config
 * tables. It runs on opening and again after each Change event, so whatever is added to it must
 * bear repeating. A click on a tag raises an event that carries the tag's place and type.
 */
namespace Kestrune.Client;

public sealed class CompanionDetailUIBingding : SlotDetailBinding
{
    public FigureImage Figure = null!;
    public AttrRowParts Property1Item = null!, Property2Item = null!;
    public FlagButton CategoryTxt1 = null!, CategoryTxt2 = null!;
    public AnimatedButton PutonBtn = null!;

    public override AnimatedButton Wear => PutonBtn;
}

/// <summary>A companion in person, how it fights, and the kinds it belongs to.</summary>
public sealed class CompanionDetailUIView : SlotDetail<CompanionDetailUIBingding>
{
    protected override string _resKey => "UIAssets/Companion/CompanionDetailUIView";
    /// <summary>
    /// Stored once, because SlotFeature.Companions builds a new record at each reading.
    /// </summary>
    protected override SlotFeature Feature { get; } = SlotFeature.Companions;

    protected override void InitInfo()
    {
        base.InitInfo();
        CompanionMgr companions = CompanionMgr.Ins;
        _uib.Property1Item.Show(AttrUtil.AttrName(AttrId.Attack), companions.GetCompanionAtkForDisplay(ItemId));
        _uib.Property2Item.Show(AttrUtil.AttrName(AttrId.AtkSpeed),
            BonusText.Value(AttrId.AtkSpeed, companions.GetCompanionAtkSpeed(ItemId)));
        // Figure and types both come from this row; without it those parts are left as they are.
        if (CompanionCombineConfigTable.Ins.GetConfigItemById(ItemId) is not { } row) return;

        // Assigned only when it differs, so a redraw after a level-up leaves the current figure
        // alone.
        if (_uib.Figure.Figure != row.Resc) _uib.Figure.Figure = row.Resc;
        List<int> types = CompanionTypeTable.Ins.GetTypeIds(row.CompanpionType);
        // A missing entry comes out as 0, which ShowType takes as no type. With types [3] the
        // first tag shows 3 and the second is hidden; with no types the first stays visible but
        // can't be clicked.
        ShowType(_uib.CategoryTxt1, types.ElementAtOrDefault(0));
        ShowType(_uib.CategoryTxt2, types.ElementAtOrDefault(1));
        _uib.CategoryTxt2.GameObject.SetActive(types.Count > 1);
    }

    private static void ShowType(FlagButton tag, int type)
    {
        tag.Interactable = type != 0;
        tag.GameObject.GetComponentInChildren<Text>(includeInactive: true)!.Content =
            CompanionTypeTable.Ins.GetTypeNames(type).FirstOrDefault() ?? CompanionTypeTable.Ins.GetEmptyTypeName();
        tag.onClick.SetListener((_, _) => onClickCategory(tag, type));
    }

    /// <summary>Lists all companions of that kind.</summary>
    private static void onClickCategory(FlagButton tag, int type) =>
        EventDispatcher.TriggerEvent(EventID.DESC_ONCLICK, tag.Rect, HyperlinkText.PartnerLink, type);
}
