/*
 * Checks which stage and round follow when a round ends, which stage counts as new, and how pauses
 * and speed combine. The tests feed the stage manager a progress message through the network layer
 * and then call it directly. What it decides is read from its properties and from the events it
 * raises.
 */
namespace Kestrune.Tests.Client.Battle;

/// <summary>Where the campaign goes on, and how fast.</summary>
public class MainStageMgrTests : ClientTest
{
    /// <summary>
    /// A won round leads to the next, and round 5 to round 1 of the next stage. A loss outside the
    /// loop goes back one stage, but not below 300001. In the loop the same stage starts over after
    /// round 4 as well as after a lost round 5.
    /// </summary>
    [Theory]
    // stage, round, failed, in the loop, after a login → stage, round
    [InlineData(300005, 3, false, false, true, 300005, 1)]   // a login begins the stage anew
    [InlineData(300005, 3, false, false, false, 300005, 4)]
    [InlineData(300005, 4, false, true, false, 300005, 1)]
    [InlineData(300005, 4, false, false, false, 300005, 5)]
    [InlineData(300005, 2, true, false, false, 300004, 1)]
    [InlineData(300001, 2, true, false, false, 300001, 1)]
    [InlineData(300005, 5, true, true, false, 300005, 1)]
    [InlineData(300005, 5, false, false, false, 300006, 1)]
    public void Where_the_fight_goes_on(int stage, int round, bool failed, bool inCycle, bool afterLogin, int toStage, int toRound)
    {
        Progress(new S2CFightStage { CurrentStageId = stage, Round = round, Failed = failed, InCycle = inCycle, TopStageId = 300004 });
        if (!afterLogin)
        {
            // Sets the round back to 1 and the loop to false, so that the result below can only
            // come from the arguments of ReqEndRound and not from the first message.
            Progress(new S2CFightStage { CurrentStageId = stage, Round = 1 });
            // The answer is thrown away: the read that is checked must not be the first one after
            // a progress message, which stands for a login.
            MainStageMgr.Ins.GetCurStageInfo(out _, out _, out _);
            MainStageMgr.Ins.ReqEndRound(stage, round, failed, inCycle);
        }
        Assert.True(MainStageMgr.Ins.GetCurStageInfo(out int nextStage, out int nextRound, out bool loops));
        Assert.Equal((toStage, toRound, inCycle), (nextStage, nextRound, loops));
    }

    [Fact]
    public void Only_the_next_new_stage_opens_anything()
    {
        // With 300004 as the top, 300005 is the next new stage. An older stage, a round before the
        // fifth and a lost fifth round must each ask for nothing.
        Progress(new S2CFightStage { CurrentStageId = 300004, Round = 4, TopStageId = 300004 });
        var asked = new List<int>();
        EventDispatcher.AddEventListener<int>(EventID.MODULE_CHECK_UNLOCK, asked.Add);
        MainStageMgr.Ins.ReqEndRound(300002, 5, false, false);
        MainStageMgr.Ins.ReqEndRound(300005, 4, false, false);
        MainStageMgr.Ins.ReqEndRound(300005, 5, wasBeated: true, false);
        Assert.Empty(asked);
        MainStageMgr.Ins.ReqEndRound(300005, 5, false, false);
        Assert.Equal([2, 3], asked);
        Assert.Equal((300005, 300006), (MainStageMgr.Ins.TopStageId, MainStageMgr.Ins.FirstEnterId));

        MainStageMgr.Ins.ResetData();
        // An empty message carries stage 0, for which the manager must fall back to the first
        // stage.
        Progress(new S2CFightStage());
        Assert.Equal((300001, 300001), (MainStageMgr.Ins.TopStageId, MainStageMgr.Ins.FirstEnterId));
    }

    [Fact]
    public void Two_reasons_for_a_pause_do_not_lift_each_other()
    {
        var told = new List<float>();
        MainStageMgr stage = MainStageMgr.Ins;
        EventDispatcher.AddEventListener<float>(EventID.BATTLE_SPEED_CHANGED, told.Add);
        stage.PauseGame(false);
        stage.PauseGame(true);
        stage.ResumeGame(false);
        Assert.Equal(0, stage.BattleSpeed);
        // The speed is chosen while the second pause still holds. It must not be lost: 1.25 is
        // what is told last, and the two pauses together tell a single 0.
        stage.DoubleSpeed(true);
        stage.ResumeGame(true);
        stage.ResumeGame(true);
        Assert.Equal([0, 1.25f, 1.25f], told);
    }

    private static void Progress(S2CFightStage progress)
    {
        // Reading Ins first makes sure that the manager exists before the message is handled.
        _ = MainStageMgr.Ins;
        PracticeFight.Receive(Game.StageMainProgress, progress);
        TcpNetworkMgr.Ins.proxy!.Update(0);
    }
}
