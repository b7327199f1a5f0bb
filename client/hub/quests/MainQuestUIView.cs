/*
 * Shows QuestMgr's single main quest and claims its reward on a tap. UpdateMainQuest runs on
 * opening and on each main quest event, and sets both _configInfo and _bFinish, which
 * OnClickReward then relies on. The claim changes nothing here: the next state comes with another
 * event, and the rewards fly when their own event arrives.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class MainQuestUIBingding : BaseUIBinding
{
    public RectTransform adapter = null!;
    public Text questTitleText = null!, questDesText = null!, rewardText = null!;
    public Image rewardIcon = null!;
    public ImageProgress progress = null!;
    public GameObject finishState = null!;
    public FlagButton rewardBtn = null!;
}

/// <summary>The current main quest, on the top bar. A tap takes its reward, and does nothing before that.</summary>
public sealed class MainQuestUIView : BaseUI<MainQuestUIBingding>
{
    /// <summary>
    /// Row of the quest shown last; it stays set when the placeholder texts replace that quest.
    /// </summary>
    private MainQuestConfig? _configInfo;
    private bool _bFinish;

    protected override string _resKey => "UIAssets/Quest/MainQuestUIView";

    public RectTransform GetClickRewardBtn() => _uib.rewardBtn.Rect;

    protected override void AddEvent()
    {
        Listen(EventID.MainQuestUpdate, UpdateMainQuest);
        Listen<int, int, List<ShowItem>>(EventID.QuestRewardUpdate, RewardUpdate);
        Listen(_uib.rewardBtn.onClick, (_, _) => OnClickReward());
    }

    protected override void Open(object[] args)
    {
        UpdateMainQuest();
        WXAdapter.KeepClear(_uib.adapter);
    }

    private void UpdateMainQuest()
    {
        if (QuestMgr.Ins.mainQuest is not { } quest || EndsTheLine(quest))
        {
            // Bars the tap, since _configInfo may still name the last quest.
            _bFinish = false;
            _uib.finishState.SetActive(false);
            _uib.questTitleText.Content = "永无止境";
            _uib.questDesText.Content = "物理学不存在";
            _uib.rewardText.Content = "0";
            return;
        }
        // Looks the row up only when the id changes, so mere progress on the same quest reuses it.
        // Before the first lookup the left side is null, which differs from any id.
        if (_configInfo?.TypeId != quest.Id) _configInfo = MainQuestConfigTable.Ins.GetConfigItemById(quest.Id);
        if (_configInfo == null) return;

        _bFinish = quest.State == QuestState.Claimable;
        _uib.finishState.SetActive(_bFinish);
        _uib.questTitleText.Content = _configInfo.OrderDescription;
        _uib.questDesText.Content = QuestText.Goal(_configInfo.QuestDescription, _configInfo.CompleteValue, quest);
        // One bar for all goals: targets "10,10" with progress 10 and 0 fill it to 0.5.
        _uib.progress.FillAmount = QuestText.Share(_configInfo.CompleteValue, quest);
        ItemFace.ShowReward(_configInfo.Reward, _uib.rewardIcon, _uib.rewardText);
    }

    /// <summary>No quest follows the last one, whose reward would else seem to wait for ever.</summary>
    private static bool EndsTheLine(QuestDto quest) =>
        quest.State == QuestState.Taken && quest.Id == MainQuestConfigTable.Ins.Rows[^1].TypeId;

    private void OnClickReward()
    {
        if (_configInfo != null && _bFinish) QuestMgr.Ins.ReqQuestReward(QuestSource.Main, _configInfo.TypeId);
    }

    private void RewardUpdate(int source, int questId, List<ShowItem> rewards)
    {
        // The quest id is not compared, because there is one icon for whichever main quest was
        // claimed.
        if (source == QuestSource.Main) FlyIconPool.FlyRewards(rewards, _uib.rewardIcon.Rect);
    }
}
