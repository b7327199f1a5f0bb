using System.Numerics;

namespace Kestrune.Tests.Client;

/// <summary>A player in the game: the client without a window, and its server in the same process.</summary>
public abstract class GameTest : ClientTest, IDisposable
{
    protected GameTest()
    {
        Chance.Seed(1);
        Hands = Driver = new GameDriver();
    }

    protected GameDriver Driver { get; }

    public virtual void Dispose() => Driver.Dispose();

    protected void EnterGame(Sample sample = Sample.New, bool guided = false, INativeSdk? sdk = null) =>
        Driver.Enter(sample, guided, sdk);
    protected void Restart(TimeSpan away = default) => Driver.Restart(away);
    protected void HoldFight(bool isHeld = true) => Driver.HoldFight(isHeld);
    protected void Give(int itemId, BigInteger count) => Driver.Give(itemId, count);
    protected void OpenModule(params int[] ids) => Driver.OpenModule(ids);
    protected void Pass(TimeSpan time) => Driver.Pass(time);
    protected void PassDays(int days) => Driver.Pass(TimeSpan.FromDays(days));
    internal void OnServer(Action<Kestrune.Server.Player> act) => Driver.Act(act);

    /// <summary>Sits through the advert that a tap has ordered, and closes it.</summary>
    protected static void WatchAdvert()
    {
        Until("the advert begins", IsOpen<DesktopAdUIView>);
        Play(10);
        Tap("DesktopAdUIView/Close");
    }
}
