/*
 * Draws one quest from its config row and the server's quest, and sends the claim when the row is
 * tapped. UpdateData stores the id and state that the tap reads later, so a row filled again
 * claims the quest it shows now.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>A quest of the diary. The whole row takes the tap that claims it.</summary>
public sealed class HeroDiaryQuestItemView : UIParts
{
    public FlagButton _itemBtn = null!;
    public Text _titleText = null!, _rewardCount = null!;
    public Image rewardFrame = null!, _rewardIcon = null!;
    public ImageProgress _progressValue = null!;
    public GameObject _normalTag = null!, _finishTag = null!, _getRewardTag = null!, _receivedTag = null!;

    public int QuestId { get; private set; } = -1;
    public int CurQuestState { get; private set; }

    /// <summary>
    /// A null quest matches neither named state and gets 3, so it sorts with the taken ones
    /// although UpdateData paints it as running.
    /// </summary>
    public static int SortWeight(QuestDto? quest) =>
        quest?.State switch { QuestState.Claimable => 1, QuestState.Running => 2, _ => 3 };

    /// <param name="quest">None while the server has not handed it out.</param>
    public void UpdateData(HeroDiaryQuestConfig config, QuestDto? quest)
    {
        // A quest not handed out is painted as running, with one fresh goal for the text and the
        // bar to work from.
        quest ??= new QuestDto { State = QuestState.Running, GoalDtos = { new GoalDto() } };
        // isDone goes by the numeric order of the states: whatever ranks above Running gets the
        // full bar, claimed or not.
        bool canClaim = quest.State == QuestState.Claimable, isDone = quest.State > QuestState.Running;
        (QuestId, CurQuestState) = (config.TypeId, quest.State);
        ItemFace.ShowReward(config.Reward, _rewardIcon, _rewardCount, rewardFrame);
        _titleText.Color = isDone ? Palette.Reached : Color.White;
        _titleText.Content = isDone
            ? QuestText.GoalMet(config.QuestDescription, config.CompleteValue)
            : QuestText.Goal(config.QuestDescription, config.CompleteValue, quest);
        _progressValue.FillAmount = isDone ? 1 : QuestText.Share(config.CompleteValue, quest);
        _normalTag.SetActive(!isDone);
        _finishTag.SetActive(canClaim);
        _getRewardTag.SetActive(canClaim);
        _receivedTag.SetActive(quest.State == QuestState.Taken);
        _itemBtn.onClick.SetListener((_, _) => OnClickGetReward());
    }

    public RectTransform GetRewardIconTr() => _rewardIcon.Rect;

    private void OnClickGetReward()
    {
        if (CurQuestState == QuestState.Claimable) QuestMgr.Ins.ReqQuestReward(QuestSource.HeroDiary, QuestId);
    }
}
