/*
 * Fills one row of the daily list from a quest and its config, and sends the claim when a button
 * is pressed. UpdateData has to store the quest type before ShowState picks the plain or the
 * advert button. A claim leaves the row as it is; the new state arrives through a later
 * UpdateData.
 */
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

    private int _questType;

    /// <summary>
    /// Stays -1 until the first UpdateData; afterwards the list finds the row by it.
    /// </summary>
    public int QuestId { get; private set; } = -1;
    public int CurQuestState { get; private set; }

    /// <summary>
    /// Any type but 0 takes the advert button, while SortWeight holds back type 1 alone: a
    /// claimable quest of type 2 weighs 1, like one of type 0.
    /// </summary>
    private bool NeedsAdvert => _questType != 0;

    /// <summary>The lightest stand first: what can be claimed, then what is begun. Only the first kind of advert quest waits behind.</summary>
    public int SortWeight => CurQuestState switch
    {
        QuestState.Claimable => _questType == 1 ? 2 : 1,
        QuestState.Running => progressRt.FillAmount > 0 ? 3 : 4,
        _ => 5,
    };

    protected override void Awake()
    {
        base.Awake();
        getRewardBtn.onClick.SetListener((_, _) => OnClickGetRewardBtn());
        adGetRewardBtn.onClick.SetListener((_, _) => OnClickGetAdRewardBtn());
    }

    public void UpdateData(QuestDto quest, DaliyQuestConfig config)
    {
        (QuestId, CurQuestState, _questType) = (quest.Id, quest.State, config.QuestType);
        ItemFace.ShowReward(config.Reward, rewardIcon, rewardCountText, rewardFrame);
        UpdateProgress(quest, config);
        ShowState(quest.State);
        UpdateAdInfo();
    }

    public void UpdateAdInfo()
    {
        adGo.SetActive(!AdMgr.Ins.IsRemoveAd);
        removeAdGo.SetActive(AdMgr.Ins.IsRemoveAd);
    }

    private void OnClickGetRewardBtn() => QuestMgr.Ins.ReqQuestReward(QuestSource.Daily, QuestId);

    /// <summary>
    /// The callback reads QuestId when it runs, not when the advert is asked for, so the row must
    /// still hold the same quest then.
    /// </summary>
    private void OnClickGetAdRewardBtn() => WatchAdUIView.Ask(QuestMgr.DAILY_QUEST_AD_ID, OnClickGetRewardBtn);

    private void UpdateProgress(QuestDto quest, DaliyQuestConfig config)
    {
        bool isTaken = quest.State == QuestState.Taken;
        desText.Color = quest.State == QuestState.Running ? Color.White : Palette.Reached;
        desText.Content = isTaken
            ? QuestText.GoalMet(config.QuestDescription, config.CompleteValue)
            : QuestText.Goal(config.QuestDescription, config.CompleteValue, quest);
        // SortWeight reads this fill, so a row can be sorted only after it. With targets "5,3" and
        // progress 2 and 3, the fill is 5/8, or 0.625.
        progressRt.FillAmount = isTaken ? 1 : QuestText.Share(config.CompleteValue, quest);
    }

    private void ShowState(int state)
    {
        bool canClaim = state == QuestState.Claimable;
        activityTag.SetActive(state == QuestState.Running);
        getRewardTag.SetActive(canClaim);
        getBg.SetActive(canClaim);
        getRewardBtn.GameObject.SetActive(canClaim && !NeedsAdvert);
        adGetRewardBtn.GameObject.SetActive(canClaim && NeedsAdvert);
        // Covers each state but Claimable, so a taken quest shows it together with finishTag.
        grayBtnGo.SetActive(!canClaim);
        finishTag.SetActive(state == QuestState.Taken);
    }
}
