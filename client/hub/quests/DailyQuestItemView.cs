using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>A row of the daily quests: reward, goal, progress, and the way to claim it.</summary>
public sealed class DailyQuestItemView : UIParts
{
    public Text desText = null!, rewardCountText = null!;
    public Image rewardFrame = null!, rewardIcon = null!;
    public ImageProgress progressRt = null!;
    public GameObject activityTag = null!, getRewardTag = null!, finishTag = null!, getBg = null!;
    public FlagButton getRewardBtn = null!, adGetRewardBtn = null!;
    public GameObject adGo = null!, removeAdGo = null!, grayBtnGo = null!;

    public int QuestId { get; private set; } = -1;

    public void UpdateData(QuestDto quest, DaliyQuestConfig config)
    {
        QuestId = quest.Id;
        ItemFace.ShowReward(config.Reward, rewardIcon, rewardCountText, rewardFrame);
        UpdateProgress(quest, config);
        ShowState(quest.State, needsAdvert: config.QuestType != 0);
        adGo.SetActive(!AdMgr.Ins.IsRemoveAd);
        removeAdGo.SetActive(AdMgr.Ins.IsRemoveAd);

        // By the end of an advert the row may show another quest.
        void Claim() => QuestMgr.Ins.ReqQuestReward(QuestSource.Daily, quest.Id);
        getRewardBtn.onClick.SetListener((_, _) => Claim());
        adGetRewardBtn.onClick.SetListener((_, _) => WatchAdUIView.Ask(QuestMgr.DAILY_QUEST_AD_ID, Claim));
    }

    private void UpdateProgress(QuestDto quest, DaliyQuestConfig config)
    {
        bool isTaken = quest.State == QuestState.Taken;
        desText.Color = quest.State == QuestState.Running ? Color.White : Palette.Reached;
        desText.Content = isTaken
            ? QuestText.GoalMet(config.QuestDescription, config.CompleteValue)
            : QuestText.Goal(config.QuestDescription, config.CompleteValue, quest);
        progressRt.FillAmount = isTaken ? 1 : QuestText.Share(config.CompleteValue, quest);
    }

    private void ShowState(int state, bool needsAdvert)
    {
        bool canClaim = state == QuestState.Claimable;
        activityTag.SetActive(state == QuestState.Running);
        getRewardTag.SetActive(canClaim);
        getBg.SetActive(canClaim);
        getRewardBtn.GameObject.SetActive(canClaim && !needsAdvert);
        adGetRewardBtn.GameObject.SetActive(canClaim && needsAdvert);
        grayBtnGo.SetActive(!canClaim);
        finishTag.SetActive(state == QuestState.Taken);
    }
}
