using Kestrune.GameEvent;
using Kestrune.GamePlay;

namespace Kestrune.Bot;

/// <summary>Calls a lost boss again when the hero has become clearly stronger, and now and then for luck.</summary>
internal sealed class BossHabit : Habit
{
    /// <summary>Power gained since the lost fight, in percent.</summary>
    private const int StrongerBy = 10;

    private const double SecondsToForget = 5 * 60;

    public override double Rest => 0;

    public override bool Act(CampaignBot bot)
    {
        if (GameRules.GameMode is not MainGameMode { InCycle: true, Phase: StagePhase.RoundGoing }) return false;
        var loss = bot.Diary.LastLoss;
        if (Diary.Power * 100 < loss.Power * (100 + StrongerBy) && bot.Diary.Seconds < loss.Seconds + SecondsToForget) return false;
        EventDispatcher.TriggerEvent(EventID.MAINSTAGE_ENTER_BOSS);
        return true;
    }
}
