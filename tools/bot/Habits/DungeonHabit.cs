using System.Numerics;
using Kestrune.Client;
using Kestrune.Data;
using Kestrune.GamePlay;

namespace Kestrune.Bot;

/// <summary>Spends the day's tickets, each on the newest level; after a defeat on the one before, for a while.</summary>
internal sealed class DungeonHabit : Habit
{
    /// <summary>Twice the power with which each level was tried last.</summary>
    private readonly Dictionary<int, BigInteger> _retryAt = [];

    private int _runs;

    public override int? Module => ModuleId.DungeonTab;
    public override double Rest => 1;

    private static DungeonMgr Mgr => DungeonMgr.Ins;

    /// <summary>The raid has a habit of its own.</summary>
    private static IEnumerable<DungeonConfig> Dungeons => DungeonConfigTable.Ins.Rows.Where(row => row.TypeId != DungeonConfigTable.Hero);

    public override bool Act(CampaignBot bot)
    {
        if (TakeResult()) return true;
        if (GameRules.GameMode is not MainGameMode { Phase: StagePhase.RoundGoing }) return false;
        foreach (DungeonConfig row in Dungeons)
        {
            int dungeon = row.TypeId;
            if (!ModuleLockMgr.Ins.IsOpen(row.Module)) continue;
            if (ChooseLevel(dungeon) is not (> 0 and int level)) continue;
            if (Mgr.GetDetail(dungeon).RemainKeys > 0) Fight(bot, dungeon, level, 0);
            else if (!bot.Adverts.Watch(row.Advert, () => Fight(bot, dungeon, level, row.Advert))) continue;
            return true;
        }
        return false;
    }

    private int ChooseLevel(int dungeon)
    {
        if (dungeon == DungeonConfigTable.Zombie) return 1;
        int newest = Math.Min(Mgr.GetPassLevelCount(dungeon) + 1, DungeonConfigTable.Ins.LevelCount(dungeon));
        return Diary.Power >= _retryAt.GetValueOrDefault(dungeon + newest) ? newest : Mgr.GetPassLevelCount(dungeon);
    }

    private void Fight(CampaignBot bot, int dungeon, int level, int advert)
    {
        _runs++;
        _retryAt[dungeon + level] = Diary.Power * 2;
        Mgr.ReqEnterDungeon(dungeon, dungeon + level, advert);
        bot.Game.AwaitAnswers();
        Mgr.StartFight(dungeon, dungeon + level);
    }

    /// <summary>The other habits go on while a fight runs; its result is taken when it shows.</summary>
    private static bool TakeResult()
    {
        UIContainer? result = UIRoot.GetSingleUI<DungeonWinUIView>() ?? UIRoot.GetSingleUI<DungeonLoseUIView>()
            ?? (UIContainer?)UIRoot.GetSingleUI<ZombieRewardUIView>();
        if (result is ZombieRewardUIView) GameRules.EnterGameMode(GameModeTypes.MainGame, 0, 0);
        result?.Close(true);
        return result != null;
    }

    public override string? Report() => _runs == 0 ? null
        : $"{_runs} runs; levels {string.Join(", ", Dungeons.Where(row => row.TypeId != DungeonConfigTable.Zombie).Select(row => Mgr.GetPassLevelCount(row.TypeId)))}, "
          + $"zombie {Mgr.GetDetail(DungeonConfigTable.Zombie).BossLevelRecord}";
}
