/*
 * Plays the campaign through restarts and checks where it goes on. Rounds are won by dealing each
 * enemy damage equal to its health, and the boss is lost by doing the same to the hero. Half a
 * second is played before each restart so that the end of the round can be reported first.
 */
namespace Kestrune.Tests.Client.Battle;

/// <summary>What the server keeps of the campaign.</summary>
public class ProgressTests : GameTest
{
    private static MainGameMode Mode => (MainGameMode)GameRules.GameMode!;

    private static void Win()
    {
        Until("enemies come", () => UnitManager.GetAllEnemies(true).Count > 0);
        foreach (Combat enemy in UnitManager.GetAllEnemies(true))
            enemy.TakeDamage(GameRules.player!.heroEntity!, enemy.GetHealth(), false);
    }

    [Fact]
    public void The_campaign_goes_on_where_the_program_was_closed()
    {
        EnterGame();
        // Four rounds and the boss make up a stage, so five wins lead into the second one.
        for (int round = 0; round < 5; round++) Win();
        Until("the next stage begins", () => Mode.Phase == StagePhase.RoundGoing);
        Win();
        Win();
        Play(0.5f);
        Restart();
        Until("the fight begins", () => Mode.Phase == StagePhase.RoundGoing);
        // Two rounds of the second stage had been won, but a login keeps only the stage and begins
        // it again at round 1.
        Assert.Equal((MainStageMgr.firstStageId + 1, 1), (Mode.StageId, Mode.Round));
        Assert.StartsWith("1-2 ", TextOf("stageName"));

        // A lost boss waits in the next login, too.
        for (int round = 0; round < 4; round++) Win();
        Until("the boss comes", () => Mode.Phase == StagePhase.BossBattle);
        HeroEntity hero = GameRules.player!.heroEntity!;
        hero.TakeDamage(UnitManager.GetAllEnemies(true)[0], hero.GetHealth(), false);
        Play(0.5f);
        Restart();
        Until("the fight begins again", () => Mode.Phase == StagePhase.RoundGoing);
        // The lost boss does not cost the stage. It is now looped, and the boss comes only when
        // the event below calls him.
        Assert.Equal((MainStageMgr.firstStageId + 1, 1, true), (Mode.StageId, Mode.Round, Mode.InCycle));
        EventDispatcher.TriggerEvent(EventID.MAINSTAGE_ENTER_BOSS);
        Until("the boss comes when he is called", () => Mode.Phase == StagePhase.BossBattle);
    }
}
