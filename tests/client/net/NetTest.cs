using System.Diagnostics;
using Kestrune.Network;

namespace Kestrune.Tests.Client.Net;

/// <summary>A client that talks to a server over a real socket, while its own clock moves only when the test says so.</summary>
public abstract class NetTest : ClientTest
{
    protected static NetProxy Link => TcpNetworkMgr.Ins.proxy!;

    protected static string? DialogText => SceneTree.Find("txtTips")?.GetComponent<Text>()!.Content;

    /// <summary>Lets messages travel, in frames that take no time unless the test wants it.</summary>
    protected static new void Until(string what, Func<bool> condition, float frame = 0)
    {
        for (var patience = Stopwatch.StartNew(); !condition(); Thread.Sleep(1))
        {
            Assert.True(patience.Elapsed.TotalSeconds < 40, $"never happened: {what}");
            MainLoop.StepUnseen(frame);
        }
    }

    /// <summary>Plays until it happens and says how many seconds that took.</summary>
    protected static float SecondsUntil(Func<bool> condition)
    {
        double start = Time.UnscaledNow;
        while (!condition())
        {
            Assert.True(Time.UnscaledNow - start < 60, "nothing happens for a minute");
            Play(Time.FixedDeltaTime);
        }
        return (float)(Time.UnscaledNow - start);
    }
}
