/*
 * Shows one row for each level from 1 to the top, and a box fed by the experience gathered beyond
 * the top level. Refresh builds the rows and then the box; the scroll methods and RefreshItemState
 * look rows up afterwards, so they depend on it having run. The numbers are read afresh from
 * PassportMgr each time, and only the pulse tween is kept between calls.
 */
namespace Kestrune.Client;

/// <summary>The reward tab of the pass: a row for each level, and below them the extra box.</summary>
public sealed class PassportRewardPage : UIParts
{
    private Tween? chestTween;

    public ScrollViewNevigation rewardNavigation = null!;
    public PassportRewardItem RewardRow = null!;
    public ImageProgress extraExpProgress = null!;
    public Text extraExpProgressTxt = null!, extraGainedTxt = null!;
    public Image extraIcon = null!, extraProgress = null!;

    private static PassportMgr Pass => PassportMgr.Ins;
    private List<PassportRewardItem> Rows => GameObject.GetComponentsInChildren<PassportRewardItem>();

    /// <summary>A hidden page catches up when it is shown.</summary>
    public void Refresh()
    {
        if (!GameObject.ActiveSelf) return;
        RewardRow.ShowRows(Enumerable.Range(1, Pass.PassportMaxLevel), (row, level) => row.Initialize(level));
        RefreshExtraReward();
    }

    public void RefreshItemState(int rewardId)
    {
        // The id leads to a level and the level to its row, so both tracks are redrawn; an unknown
        // id or a missing row is ignored.
        if (Pass.PassportRewardDic.TryGetValue(rewardId, out PassportMgr.RewardItem? reward)) RowOf(reward.Level)?.RefreshItem();
    }

    public void ScrollToBest() => ScrollTo(Rows.Find(row => row.IsBestReward));

    public void ScrollToCurrent()
    {
        // At the top level the view goes to the extra box instead of the last row.
        if (Pass.PassportLevel == Pass.PassportMaxLevel) rewardNavigation.Nevigate(extraProgress.Rect);
        else ScrollTo(RowOf(Pass.PassportLevel));
    }

    public void RefreshExtraReward()
    {
        if (!GameObject.ActiveSelf) return;
        int need = Pass.LevelNeedExp;
        int pastTop = Math.Max(0, Pass.PassportExp - BattlePassLevelConfigTable.Ins.GetExpByLevel(Pass.PassportMaxLevel));
        // Experience past the top, less what the boxes already taken have cost: 250 past the top
        // at 100 a box with 2 taken leaves 50, shown as 50/100 with the bar at 0.5.
        int gathered = pastTop - need * Pass.GainedExtraBoxes;
        bool isAtTop = Pass.PassportLevel >= Pass.PassportMaxLevel;

        extraExpProgress.FillAmount = gathered / (float)need;
        extraExpProgressTxt.Content = $"{gathered}/{need}";
        extraGainedTxt.Content = $"({Pass.GainedExtraBoxes}/{Pass.ExtraMaxGainedCount})";
        extraProgress.Enabled = isAtTop;
        extraIcon.Picture = ItemConfigTable.Ins.GetItemIcon(Pass.ExtraRewardId);
        extraIcon.SetGrey(!isAtTop);
        chestTween = PrizeCell.Pulse(chestTween, extraIcon.Transform, isAtTop && Pass.IsBoxDue, 1.05f, 0.3f);
    }

    private PassportRewardItem? RowOf(int level) => Rows.Find(row => row.RewardLevel == level);

    private void ScrollTo(PassportRewardItem? row)
    {
        if (row != null) rewardNavigation.Nevigate(row.Rect);
    }
}
