using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>When each gate opened and each main quest came, in seconds played.</summary>
public sealed class Milestones
{
    private List<ModuleConfig>? _shut;

    public List<(ModuleConfig Module, double Seconds, int Stage)> Gates { get; } = [];
    public IReadOnlyList<ModuleConfig> Shut => _shut ??= [.. ModuleConfigTable.Ins.Rows];

    /// <summary>The main quests in the order in which they were handed out.</summary>
    public List<(int Id, double Seconds)> Quests { get; } = [];

    public void Watch(double seconds)
    {
        for (int i = 0; i < Shut.Count; i++)
        {
            if (!ModuleLockMgr.Ins.IsOpen(Shut[i].TypeId)) continue;
            Gates.Add((Shut[i], seconds, Diary.Stage));
            _shut!.RemoveAt(i--);
        }
        int quest = QuestMgr.Ins.GetMainQuestId();
        if (Quests.Count == 0 || Quests[^1].Id < quest) Quests.Add((quest, seconds));
    }

    /// <summary>The longest time up to <paramref name="seconds"/> in which nothing opened.</summary>
    public double LongestLull(double seconds)
    {
        double[] times = [0, .. Gates.Select(gate => gate.Seconds).Where(time => time < seconds), seconds];
        return times.Zip(times.Skip(1), (before, after) => after - before).Max();
    }
}
