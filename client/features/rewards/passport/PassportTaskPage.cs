using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The task tab of the pass. A task that is done jumps to the top; one that is claimed slides to the bottom.</summary>
public sealed class PassportTaskPage : UIParts
{
    private const float PressedScale = 0.9f, PressSeconds = 0.15f, PauseSeconds = 0.3f, SlideSeconds = 0.5f;

    private Tween? _claiming;

    public PassportTaskItem TaskRow = null!;

    /// <summary>A row was tapped for its reward.</summary>
    public Signal<PassportTaskItem> Claimed { get; } = new();

    private bool canClickTask => _claiming is not { IsAlive: true };
    private List<PassportTaskItem> Rows => GameObject.GetComponentsInChildren<PassportTaskItem>();

    /// <summary>Deals all tasks out anew. A hidden page catches up when it is shown.</summary>
    public void RefreshTaskWindow(string expIcon)
    {
        if (!GameObject.ActiveSelf) return;
        // A row on its way down is about to show another task.
        _claiming?.Complete();
        var tasks = (
            from quest in QuestMgr.Ins.PassportQuestDic.Values
            let config = BattlePassTaskConfigTable.Ins.GetConfigItemById(quest.Id)
            where config != null
            select (quest, config)).ToList();
        tasks = ArrayTools.SortEx(tasks, task => PassportTaskItem.GetSortIndex(task.quest, task.config), isAscend: false);

        TaskRow.Transform.SetAsFirstSibling();
        TaskRow.ShowRows(tasks, (row, task) =>
        {
            row.Initialize(task.config, expIcon);
            row.RefreshTask(task.quest);
            row.ClickBtn.onClick.SetListener((_, _) => RewardTask(row));
        });
    }

    public void RefreshTaskItems()
    {
        foreach (PassportTaskItem row in Rows) RefreshTaskItem(row.TaskId);
    }

    public void RefreshTaskItem(int id)
    {
        if (!GameObject.ActiveSelf || Rows.Find(row => row.TaskId == id) is not { } task) return;
        if (!QuestMgr.Ins.PassportQuestDic.TryGetValue(id, out QuestDto? quest)) return;
        if (task.State != QuestState.Claimable && quest.State == QuestState.Claimable) task.Transform.SetAsFirstSibling();
        task.RefreshTask(quest);
    }

    private void RewardTask(PassportTaskItem row)
    {
        if (!canClickTask || !row.CanClaim) return;
        Claimed.Invoke(row);
        Sequence motion = Tween.Sequence();
        motion.Insert(0, Tween.Scale(row.Transform, PressedScale, PressSeconds));
        motion.InsertCall(PauseSeconds, () => SendToBottom(row));
        motion.Insert(PauseSeconds, Tween.Scale(row.Transform, 1, SlideSeconds));
        _claiming = motion.Link(this);
    }

    private void SendToBottom(PassportTaskItem claimed)
    {
        var before = Rows.Select(row => (row, row.Transform.LocalPosition.Y)).ToList();
        claimed.Transform.SetAsLastSibling();
        LayoutSystem.Update();
        foreach ((PassportTaskItem row, float y) in before)
            row.SlideFrom(y - row.Transform.LocalPosition.Y, SlideSeconds).Ease(row == claimed ? Ease.InQuart : Ease.OutQuad);
    }
}
