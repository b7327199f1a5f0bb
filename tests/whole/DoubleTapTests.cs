using Kestrune.Network;

namespace Kestrune.Tests.Whole;

/// <summary>What costs much is asked for once, however impatient the player and however slow the line.</summary>
public class DoubleTapTests : WholeGameTest
{
    [Theory]
    [InlineData("fight dungeonItems[0]/btnEnterGreen", "btnEnter", Game.StageEnterDungeon)]
    [InlineData("fight dungeonItems[0]/btnEnterGreen btnSaodan", "btnSweep", Game.StageSweepDungeon)]
    [InlineData("shop equipmentPanel/summon_11_Btn", "SummonRewardsUIView/Summon_11", Game.SummonLottery)]
    [InlineData("OpenActivity EnterLeague", "StartDiamond", Game.LeaguesSeasonEnterFight)]
    public void The_second_tap_sends_nothing(string way, string button, Game request)
    {
        EnterGame(Sample.Top);
        Enter(way);
        Play(3);
        Driver.Line.Delay = 1.5f;
        int sent = 0;
        Action<ByteBuf> send = NetUtil.Sender!;
        NetUtil.Sender = message =>
        {
            if (message.BufType == (int)request) sent++;
            send(message);
        };

        RectTransform place = Sight.Find(button).Rect;
        Tap(place);
        Tap(place);
        Play(3);
        Assert.Equal(1, sent);
    }
}
