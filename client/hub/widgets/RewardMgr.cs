using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>
/// Shows what the player received, one popup after the other. While the guide runs they wait: a popup must not cover what
/// it points at.
/// </summary>
public sealed class RewardMgr : BaseMgr<RewardMgr>
{
    private const float AfterGuideSeconds = 1;

    private readonly Queue<RewardData> rewardQueue = new();
    private bool canShowRewardUi;
    private RewardData? curShowReward;

    public sealed record RewardData(string title, IReadOnlyList<ShowItem> rewards, UILayer layer, bool isVipReward);

    public override void InitData() => canShowRewardUi = !GuideMgr.Ins.IsGuiding;

    public override void AddEvent()
    {
        Listen(EventID.GUIDE_START, GuideStart);
        Listen(EventID.GUIDE_COMPLETE, GuideComplete);
    }

    /// <summary>A guide that the logout cut short never completes, so it must not hold the next login's rewards.</summary>
    public override void ResetData()
    {
        rewardQueue.Clear();
        curShowReward = null;
        canShowRewardUi = true;
    }

    /// <summary>The usual popup, for whatever a reply has brought.</summary>
    public void ShowReceived(IEnumerable<ShowItem> rewards, string title = "得到了奖励！") =>
        OpenRewardUi(title, [.. rewards], UILayer.PopUp, isVipReward: false);

    public void OpenRewardUi(string title, List<ShowItem> rewards, UILayer uiLayer, bool isVipReward)
    {
        if (rewards.Count == 0) return;
        rewardQueue.Enqueue(new RewardData(title, rewards, uiLayer, isVipReward));
        ShowNextReward();
    }

    public void ShowNextReward()
    {
        while (canShowRewardUi && curShowReward == null && rewardQueue.TryDequeue(out RewardData? next))
        {
            List<ShowItem> known = [.. next.rewards.Where(IsKnown)];
            if (known.Count == 0) continue;
            Show(next with { rewards = known });
            return;
        }
    }

    /// <summary>An item that the tables lack must not hold up everything behind it.</summary>
    private static bool IsKnown(ShowItem item)
    {
        if (ItemConfigTable.Ins.ContainKey(item.ItemConfigId)) return true;
        LogUtil.Error($"A reward of the unknown item {item.ItemConfigId}");
        return false;
    }

    private void Show(RewardData reward)
    {
        ItemConfig? hero = reward.rewards.Select(item => ItemConfigTable.Ins.GetConfigItemById(item.ItemConfigId)!)
            .FirstOrDefault(item => item.ItemCategory == ItemConfigTable.Category_Hero);
        // A hero alone has a card that waits for nobody; the window of a list holds the queue until it closes.
        if (hero == null || reward.rewards.Count > 1)
        {
            curShowReward = reward;
            UIRoot.ShowUI<ShopRewardUIView>(reward.title, reward.rewards, UIRoot.GetLayer(reward.layer), reward.isVipReward);
        }
        if (hero != null) UIRoot.ShowUI<NewHeroObtainUIViewUIView>(hero);
    }

    public void CloseCurShow()
    {
        curShowReward = null;
        ShowNextReward();
    }

    private void GuideStart()
    {
        canShowRewardUi = false;
        curShowReward = null;
        UIRoot.CloseSingleUI<ShopRewardUIView>(true);
    }

    private void GuideComplete()
    {
        canShowRewardUi = true;
        // Perhaps the next step of the guide begins at once.
        GlobalMonoMgr.Ins.Invoke(ShowNextReward, AfterGuideSeconds);
    }
}
