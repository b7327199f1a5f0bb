/*
 * Lists each synergy type in a popup, with its icon, name, reached level and a line for each of
 * its levels. The list is filled once in Open from the number of matching traits that TraitsMgr
 * holds, and no event redraws it while it is open.
 */
namespace Kestrune.Client;

public sealed class TraitsTypeUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public SynergyEntry Item = null!;
    public FlagButton CloseBtn = null!;
}

public sealed class SynergyEntry : UIParts
{
    public IconImage select = null!, icon = null!;
    public Text Title = null!, level = null!, desc = null!;
}

/// <summary>Every synergy with its levels; those that are reached are lit.</summary>
public sealed class TraitsTypeUIView : BaseUI<TraitsTypeUIBingding>
{
    private static readonly Color Unreached = new(200, 214, 220);

    protected override string _resKey => "UIAssets/Traits/TraitsTypeUIView";

    protected override void Open(object[] args)
    {
        _uib.Item.ShowRows(SynergyConfigTable.Ins.AllTypes, ShowSynergy);
        Enter(_uib.popupRoot);
    }

    protected override void AddEvent() => Listen(_uib.CloseBtn.onClick, (_, _) => Leave(_uib.popupRoot));

    private static void ShowSynergy(SynergyEntry entry, int type)
    {
        List<SynergyConfig> rows = SynergyConfigTable.Ins.GetConfigsByType(type);
        SynergyConfig? reached = SynergyConfigTable.Ins.GetConfigByCount(type, TraitsMgr.Ins.GetSynergyCount(type));
        entry.select.Picture = reached?.IconBg ?? TraitHole.PlainGround;
        entry.icon.Picture = ItemConfigTable.Ins.GetSynergyIconPath(type);
        // With no level reached the name comes from the first row, so each type needs at least one
        // row.
        entry.Title.Content = (reached ?? rows[0]).Name;
        entry.level.Content = $"{reached?.level ?? 0}级";
        // With level 2 reached, levels 1 and 2 are lit and level 3 is not. With none reached the
        // comparison is against null, which is false, so no line is lit.
        entry.desc.ShowRows(rows, (line, row) =>
            (line.Content, line.Color) = (SynergyText.Of(row), row.level <= reached?.level ? Palette.Reached : Unreached));
    }
}
