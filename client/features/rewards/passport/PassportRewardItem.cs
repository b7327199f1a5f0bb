/*
 * Draws one level's row from what PassportMgr holds; the row itself keeps only its level number.
 * Initialize stores that level and fills the row, and RefreshItem can be called again alone once
 * the manager's data changes. Both tracks pass through Show, which looks up the config row and
 * wires the claim request.
 */
namespace Kestrune.Client;

/// <summary>One level of the pass: its free reward, its piece of the rail, its bought reward.</summary>
public sealed class PassportRewardItem : UIParts
{
    private const string PlainFrame = "UIAssets/Atlas/Item[Item_wupingk]";

    public PrizeCell NormalReward = null!, HigherReward = null!;
    public Text Level = null!;
    public GameObject Progress = null!;

    public int RewardLevel { get; private set; }
    public bool IsBestReward => PassportMgr.Ins.GetHeroReward(RewardLevel) != null;

    public void Initialize(int level)
    {
        RewardLevel = level;
        Level.Content = $"{level}";
        RefreshItem();
    }

    public void RefreshItem()
    {
        Progress.SetActive(PassportMgr.Ins.GetRewardEnable(RewardLevel));
        Show(NormalReward, PassportMgr.PassportNormalType);
        Show(HigherReward, PassportMgr.PassportHigherType);
    }

    private void Show(PrizeCell cell, int track)
    {
        PassportMgr pass = PassportMgr.Ins;
        BattlePassRewardsConfig? row = pass.GetReward(RewardLevel, track);
        // A level may give nothing on a track; its cell is then hidden and the rest skipped.
        cell.GameObject.SetActive(row != null);
        if (row == null) return;
        bool isReached = pass.GetRewardEnable(RewardLevel);
        cell.Show(row.Reward, isReached ? row.QualityImage : PlainFrame);
        cell.ShowState(isReached, !pass.GetRewardUnlocked(track), pass.GetRewardReceived(row.TypeId),
            () => pass.RequestRewarded(row.TypeId));
    }
}
