namespace Kestrune.Studio;

/// <summary>
/// No quest asks for a feature that may still be shut. Each day of the diary names a stage, which says how far a player is by
/// then; the tasks of the pass have only what opens before the pass does.
/// </summary>
internal sealed class QuestsWaitForGates : Check
{
    private static readonly Dictionary<Goal, int> _modules = new()
    {
        [Goal.ItemsSummoned] = ModuleId.EquipmentSummon,
        [Goal.ItemLevelUps] = ModuleId.Weapons,
        [Goal.HighestHeroLevel] = ModuleId.HeroRoster,
        [Goal.HeroStars] = ModuleId.HeroRoster,
        [Goal.DungeonRuns] = ModuleId.BossDungeon,
        [Goal.BlessingsReceived] = ModuleId.Blessings,
        [Goal.TalentLevels] = ModuleId.Talents,
        [Goal.PitToolsUsed] = ModuleId.Pit,
        [Goal.ResearchesBegun] = ModuleId.Research,
        [Goal.CollectionLevels] = ModuleId.Collection,
        [Goal.WheelTurns] = ModuleId.Wheel,
        [Goal.TraitRolls] = ModuleId.Traits,
        [Goal.StarLevel] = ModuleId.StarMine,
        [Goal.StarGatherings] = ModuleId.StarMine,
        [Goal.IdleRewardsTaken] = ModuleId.IdleReward,
        [Goal.LeagueFights] = ModuleId.League,
    };

    public override IEnumerable<string> Faults(Content content)
    {
        foreach (var day in HeroDiaryQuestConfigTable.Ins.Rows.GroupBy(quest => quest.DayCount))
        {
            int reached = day.Max(quest => StageAskedBy(quest.CompleteId, quest.CompleteCondition));
            foreach (HeroDiaryQuestConfig quest in day.Where(quest => StageNeededFor(quest.CompleteId) > reached))
                yield return $"tables/herodiary  quest {quest.TypeId} needs a feature that opens after the stage of day {day.Key}";
        }
        foreach (BattlePassTaskConfig task in BattlePassTaskConfigTable.Ins.Rows)
            if (StageNeededFor(task.CompleteId) > StageThatOpens(ModuleId.Pass))
                yield return $"tables/passport  task {task.TypeId} needs a feature that opens after the pass";
    }

    private static int StageAskedBy(string goal, string? condition) =>
        (Goal)MathUtil.ParseInt(goal) == Goal.StageCleared ? MathUtil.ParseInt(condition!) : 0;

    private static int StageNeededFor(string goal) =>
        _modules.TryGetValue((Goal)MathUtil.ParseInt(goal), out int module) ? StageThatOpens(module) : 0;

    /// <summary>A gate names a stage, or a main quest: then it is the last stage that the quests before it ask for.</summary>
    private static int StageThatOpens(int module)
    {
        var gate = new ModuleGate(ModuleConfigTable.Ins.Find(module)!.Condition);
        return gate.Types[0] != ConditionTypes.HasQuest ? gate.Values[0] : MainQuestConfigTable.Ins.Rows
            .Where(quest => quest.TypeId < gate.Values[0]).Max(quest => StageAskedBy(quest.CompleteId, quest.CompleteCondition));
    }
}
