using Kestrune.Client;
using Kestrune.GameEvent;
using Kestrune.GamePlay;

namespace Kestrune.Bot;

/// <summary>Calls a lost boss again when the hero has become clearly stronger.</summary>
internal sealed class BossHabit : Habit
{
    /// <summary>Power gained since the lost fight, in percent.</summary>
    private const int StrongerBy = 10;

    public override double Rest => 0;

    public override bool Act(CampaignBot bot)
    {
        bool isStronger = Diary.Power * 100 >= bot.Diary.PowerAtLoss * (100 + StrongerBy);
        if (!isStronger || GameRules.GameMode is not MainGameMode { InCycle: true, Phase: StagePhase.RoundGoing }) return false;
        EventDispatcher.TriggerEvent(EventID.MAINSTAGE_ENTER_BOSS);
        return true;
    }
}
