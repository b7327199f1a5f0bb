/*
 * Keeps the server's latest word on the event in DiaryInfo and answers questions about milestones
 * from it and the config table. A claim sent by ReqProgressReward is answered in HeroDiaryReward,
 * which only shows the items; the milestone turns taken when HeroDiaryInfoUpdate replaces
 * DiaryInfo.
 */
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The seven-day event: its day, its end and its milestones. <see cref="QuestMgr"/> keeps its quests.</summary>
public sealed class HeroDiaryMgr : BaseMgr<HeroDiaryMgr>
{
    /// <summary>Empty until the server has told of the event.</summary>
    public S2CHeroDiaryInfo DiaryInfo { get; private set; } = new();

    public bool HasRepoint => HeroDiaryProgressConfigTable.Ins.GetAllConfig().Any(CanClaim);

    public override void AddEvent()
    {
        Handle(Game.HeroDiaryInfo, HeroDiaryInfoUpdate);
        Handle(Game.HeroDiaryReward, HeroDiaryReward);
    }

    public override void ResetData() => DiaryInfo = new();

    public bool IsReached(HeroDiaryProgressConfig milestone) => DiaryInfo.Progress >= milestone.Progress;
    public bool IsTaken(HeroDiaryProgressConfig milestone) => DiaryInfo.ReceiveTypeIds.Contains(milestone.TypeId);
    /// <summary>
    /// The bound is inclusive: at Progress 30 a milestone of 30 can be claimed, until its TypeId
    /// stands in ReceiveTypeIds.
    /// </summary>
    public bool CanClaim(HeroDiaryProgressConfig milestone) => IsReached(milestone) && !IsTaken(milestone);

    public void ReqProgressReward(int typeId) => NetUtil.Send(Game.HeroDiaryReward, new C2SHeroDiaryReward { TypeId = typeId });

    private void HeroDiaryInfoUpdate(ByteBuf buffer)
    {
        // Replaced before the events go out, because listeners such as HeroDiaryUIView read
        // DiaryInfo again in their handlers.
        DiaryInfo = NetUtil.Deserialize<S2CHeroDiaryInfo>(buffer);
        EventDispatcher.TriggerEvent(EventID.HeroDiaryRedPointUpdate);
        EventDispatcher.TriggerEvent(EventID.HeroDiaryInfoUpdate);
    }

    /// <summary>That the milestone is taken comes with the next push.</summary>
    private static void HeroDiaryReward(ByteBuf buffer)
    {
        List<ShowItem> rewards = [.. NetUtil.Deserialize<S2CHeroDiaryReward>(buffer).Reward];
        foreach (ShowItem item in rewards)
            LogUtil.Debug($"<color=#00ff00>QuestQuesttypeReward ItemConfigId:{item.ItemConfigId} Count:{item.Count}</color>");
        RewardMgr.Ins.ShowReceived(rewards, "收到了奖励");
    }
}
