/*
 * Draws one task row and tells whether its reward can be claimed. Initialize must come first: it
 * stores the config that RefreshTask reads without a null check, and sets what stays the same for
 * the task. RefreshTask can then run for each change of the quest, storing the state and switching
 * the four status objects. GetSortIndex ranks tasks for the list, and SlideFrom moves the card
 * without moving the row.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>A task of the pass. The list places the row; what is seen of it is a card that can slide over from elsewhere.</summary>
public sealed class PassportTaskItem : UIParts
{
    public Image taskBg = null!, rewardIcon = null!;
    public Text taskTypeTxt = null!, taskDescTxt = null!, taskProgressTxt = null!, taskRewardCount = null!;
    public CountdownClock taskTimeTxt = null!;
    public ImageProgress taskProgress = null!;
    public GameObject running = null!, complete = null!, lockObj = null!, rewardedObj = null!;
    public FlagButton ClickBtn = null!;

    public BattlePassTaskConfig? Config { get; private set; }
    public int TaskId => Config?.TypeId ?? 0;
    public int State { get; private set; }
    public bool CanClaim => State == QuestState.Claimable && !PassportMgr.Ins.IsLocked(Config!);

    private bool IsDaily => Config!.MissionType == BattlePassTaskConfigTable.Daily;

    /// <summary>The highest stands first: claimable daily, claimable weekly, running weekly, running daily, taken.</summary>
    public static int GetSortIndex(QuestDto quest, BattlePassTaskConfig config) => quest.State switch
    {
        QuestState.Running => 100 * config.MissionType,
        QuestState.Claimable => 1000 - 100 * config.MissionType,
        QuestState.Taken => -1,
        _ => 0,
    };

    public void Initialize(BattlePassTaskConfig config, string expIcon)
    {
        Config = config;
        rewardIcon.Picture = expIcon;
        taskBg.Picture = PassportMgr.PassportTaskBg[config.IsSenior];
        taskTypeTxt.Content = IsDaily ? "每日任务" : "每周任务";
        taskDescTxt.Content = QuestText.GoalMet(config.MissionName, config.CompleteValue);
        taskRewardCount.Content = $"{config.Exp}";
        taskTimeTxt.Reset = IsDaily ? CountdownClock.Period.Day : CountdownClock.Period.Week;
    }

    public void RefreshTask(QuestDto quest)
    {
        // Stored before the rest, because CanClaim below reads it.
        State = quest.State;
        // Taken wins over locked, so a task already rewarded does not show the lock.
        bool isTaken = State == QuestState.Taken, isLocked = !isTaken && PassportMgr.Ins.IsLocked(Config!);
        string target = Config!.CompleteValue;
        // A taken task reads as full whatever its goals hold: a target of 5 gives 5/5 and a bar of
        // 1. Otherwise a quest without goals counts as 0.
        taskProgressTxt.Content = isTaken ? $"{target}/{target}" : $"{quest.GoalDtos.FirstOrDefault()?.Progress ?? 0}/{target}";
        taskProgress.FillAmount = isTaken ? 1 : QuestText.Share(target, quest);
        running.SetActive(State == QuestState.Running && !isLocked);
        complete.SetActive(CanClaim);
        lockObj.SetActive(isLocked);
        rewardedObj.SetActive(isTaken);
    }

    /// <summary>Glides to the row's place from this far above it.</summary>
    public Tween SlideFrom(float above, float seconds)
    {
        // Only the card's Y is replaced, so the row keeps the place the list gave it. An offset of
        // 120 starts the card 120 higher, a negative one starts it below.
        taskBg.Transform.LocalPosition = taskBg.Transform.LocalPosition with { Y = above };
        return Tween.MoveY(taskBg.Transform, 0, seconds);
    }
}
