/*
 * Plays a raid over many calls of Act. Begin enters one from a running main stage, by ticket or
 * advert; GoOn then sends out the team, chooses a card before each battle, and returns to the main
 * game at the reward phase. The marks in _retryAt outlast a raid and decide which level the next
 * one tries.
 */
using System.Numerics;
using Kestrune.Client;
using Kestrune.Data;
using Kestrune.GamePlay;

namespace Kestrune.Bot;

/// <summary>
/// Spends the raid's ticket with a full team. Takes a higher grade where it is offered, and else any card; before the first boss
/// he watches an advert for new cards, unless one raises his attack.
/// </summary>
internal sealed class RaidHabit : Habit
{
    private const int Dungeon = DungeonConfigTable.Hero, FirstBossLayer = 5;

    /// <summary>Twice the power with which each level was tried last.</summary>
    private readonly Dictionary<int, BigInteger> _retryAt = [];

    private readonly List<string> _runs = [];
    private double _setOutAt, _longest;

    public override int? Module => ModuleId.HeroRaid;
    public override double Rest => 1;

    private static DungeonMgr Mgr => DungeonMgr.Ins;

    public override bool Act(CampaignBot bot) => HeroStageGameMode.Current is { } raid ? GoOn(bot, raid) : Begin(bot);

    private bool Begin(CampaignBot bot)
    {
        if (GameRules.GameMode is not MainGameMode { Phase: StagePhase.RoundGoing }) return false;
        int advert = Mgr.GetTicketAdId(Dungeon);
        if (Mgr.GetDetail(Dungeon).RemainKeys < 1) return bot.Adverts.Watch(advert, () => Enter(bot, advert));
        Enter(bot, 0);
        return true;
    }

    private void Enter(CampaignBot bot, int advert)
    {
        int level = Math.Min(Mgr.GetPassLevelCount(Dungeon) + 1, DungeonConfigTable.Ins.LevelCount(Dungeon));
        // A level tried at power 100 gets the mark 200: below that the level under it is played,
        // and from 200 on it is tried again with a new mark. An untried level reads as 0 and is
        // tried at once.
        if (level > 1 && Diary.Power < _retryAt.GetValueOrDefault(level)) level--;
        else _retryAt[level] = Diary.Power * 2;

        Mgr.ReqEnterDungeon(Dungeon, Dungeon + level, advert);
        bot.Game.AwaitAnswers();
        Mgr.StartFight(Dungeon, Dungeon + level);
    }

    private bool GoOn(CampaignBot bot, HeroStageGameMode raid)
    {
        if (UIRoot.GetSingleUI<HeroSelectEnterUIView>() is { } roster)
        {
            _setOutAt = bot.Diary.Seconds;
            roster.Close(true);
            raid.SetOut(HeroSelectEnterUIView.FullTeam());
            return true;
        }
        // Measured at each step after setting out, so time spent on cards counts, and so does a
        // raid that never comes to its reward.
        _longest = Math.Max(_longest, bot.Diary.Seconds - _setOutAt);
        if (raid.CurPhase == HeroStagePhase.Reward)
        {
            _runs.Add($"{raid.Level}:{raid.CurLayer}");
            UIRoot.CloseSingleUI<HeroVictoryUIView>(true);
            GameRules.EnterGameMode(GameModeTypes.MainGame, 0, 0);
            return true;
        }
        if (raid.CurPhase != HeroStagePhase.None || raid.CurLayer == 0) return false;
        if (raid.Chosen != null) raid.StartSelectEvent();
        if (Redraws(bot, raid)) return true;
        // A card that raises quality wins, else the first one; the offer must not be empty.
        raid.Choose(raid.Offered.Find(card => card.Row.AttrReward == Raid.QualityUp) ?? raid.Offered[0]);
        raid.StartBattle();
        return true;
    }

    /// <summary>
    /// The advert is tested last, so it is only asked for on the first boss's layer, with a refresh
    /// left and no card for AtkPercent.
    /// </summary>
    private static bool Redraws(CampaignBot bot, HeroStageGameMode raid) => raid is { CurLayer: FirstBossLayer, RefreshCount: > 0 }
        && !raid.Offered.Exists(card => card.Row.AttrReward == AttrId.AtkPercent)
        && bot.Adverts.Watch(Raid.RefreshAdId, () => Mgr.ReqRefreshJijieLayerEvent(raid.CurLayer));

    public override string? Report() =>
        _runs.Count == 0 ? null : $"{Sheet.Clock(_longest)} at most; level:layer {string.Join(' ', _runs)}";

    /// <summary>
    /// Exactly 600 seconds already breaks the promise.
    /// </summary>
    public override Promise AfterMonth() => new("a raid is decided within ten minutes", _longest < 10 * 60, Sheet.Clock(_longest));
}
