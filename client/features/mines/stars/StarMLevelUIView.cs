/*
 * Shows one row per configured level in a recycling list and scrolls to the player's level. The
 * level is read once on opening, so an upgrade while the popup is open does not move the
 * highlight.
 */
namespace Kestrune.Client;

public sealed class StarMLevelUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public RecyclingList scrollView = null!;
    public FlagButton btnClose = null!;
}

/// <summary>All levels of the star mine with what each brings, opened at the player's own.</summary>
public sealed class StarMLevelUIView : BaseUI<StarMLevelUIBingding>
{
    protected override string _resKey => "UIAssets/StarMine/StarMLevelUiView";

    protected override void AddEvent() => Listen(_uib.btnClose.onClick, (_, _) => Leave(_uib.popupRoot));

    protected override void Open(object[] args)
    {
        Enter(_uib.popupRoot);
        int current = StarMineMgr.Ins.MineLevel;
        // Rows count from 0 and levels from 1: row 4 shows level 5.
        _uib.scrollView.Show(MiningLevelConfigTable.Ins.GetConfigItemCount(),
            (index, row) => row.GetComponent<StarMLevelListItem>()!.SetLevelData(index + 1, current));
        _uib.scrollView.ScrollTo(current - 1);
    }
}
