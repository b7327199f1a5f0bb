/*
 * Compares the game at its normal frame length with the same game at one frame a second. The tests
 * drive the main loop themselves through a Play that takes the length of a frame, and look at the
 * coins earned, the sounds played and how long a message stays readable.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.Battle;

/// <summary>Many desktops take only one picture a second from a window that nobody sees.</summary>
public class OutOfSightTests : GameTest
{
    private const float InSight = Time.FixedDeltaTime, OutOfSight = 1;

    [Fact]
    public void The_party_earns_as_much_as_in_sight()
    {
        EnterGame(Sample.Top);
        double seen = Earn(InSight), unseen = Earn(OutOfSight);
        Assert.InRange(unseen / seen, 0.9, 1.1);

        double Earn(float frame)
        {
            BigInteger before = Coins();
            Play(120, frame);
            return (double)(Coins() - before);
        }
    }

    [Fact]
    public void Its_blows_are_heard_only_in_sight()
    {
        var audio = new RecordingAudio();
        Audio.Device = audio;
        EnterGame(Sample.Top);
        Play(1, OutOfSight);
        // Sounds from entering the game and from the first long frame are dropped, so that only
        // the following ten seconds are judged.
        audio.Played.Clear();
        Play(10, OutOfSight);
        Assert.Empty(audio.Played);
        Play(2, InSight);
        Assert.NotEmpty(audio.Played);
    }

    [Fact]
    public void A_message_can_be_read_though_the_window_hung_as_it_came()
    {
        EnterGame();
        HoldFight();
        Asking.Tell("");
        // A single frame of a whole second, which must not use up the time for which the message
        // is shown.
        Play(OutOfSight, OutOfSight);
        float seen = 0;
        for (; IsOpen<FlyTipsUIView>(); seen += InSight) Play(InSight, InSight);
        Assert.InRange(seen, 1.8f, 2.1f);
    }

    private BigInteger Coins()
    {
        // Answers still under way may bring coins, so they are awaited before the server's count
        // is read.
        Driver.AwaitAnswers();
        return Driver.Read(player => player.Count(ItemId.Coin));
    }

    private void Play(float seconds, float frame)
    {
        // Rounding keeps a quotient that falls just under a whole number from costing a frame.
        for (int frames = (int)MathF.Round(seconds / frame); frames > 0; frames--)
        {
            Driver.BeginFrame(frame);
            MainLoop.Step(frame, waited: frame);
            MainLoop.EndFrame();
        }
    }
}
