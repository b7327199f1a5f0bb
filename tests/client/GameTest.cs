using System.Diagnostics;
using Kestrune.Client;
using Kestrune.Engine;
using Kestrune.GamePlay;
using Kestrune.Tests.Server;

namespace Kestrune.Tests.Client;

/// <summary>A player in the game: the client without a window, and its server in the same process.</summary>
public abstract class GameTest : ClientTest, IDisposable
{
    internal TestServer Server { get; } = new();

    protected GameTest() => SpriteUtil.PrecacheItem(null);

    public void Dispose()
    {
        TcpNetworkMgr.Ins.Disconnect();
        MainLoop.Reset();
        Server.Dispose();
    }

    /// <summary>Ends the client as if its window was closed. The server stays, and so does what the machine remembers.</summary>
    protected static void CloseGame()
    {
        TcpNetworkMgr.Ins.Disconnect();
        AppLauncher.Reset();
        SpriteUtil.PrecacheItem(null);
    }

    /// <summary>Logs in as a new player and waits for the fight.</summary>
    protected void EnterGame(INativeSdk? sdk = null)
    {
        PeltoSDKMgr.url = Server.Url;
        PeltoSDKMgr.Sdk = sdk ?? new DesktopSdk();
        new GameObject(nameof(AppLauncher)).AddComponent<AppLauncher>();
        MgrControl.InitModule();
        PeltoSDKMgr.Ins.Init();
        Until("the SDK is ready", () => PeltoSDKMgr.Ins.HasInitSDK);
        LoginMgr.Ins.OnPrecacheComplete();
        Until("the login server has answered", () => LoginMgr.Ins.HasGameNotice && TcpNetworkMgr.Ins.IsDisconnect);
        LoginMgr.Ins.StartGame();
        Until("the player is in the game", () => GameRules.HasInit);
    }

    /// <summary>Plays on until it is so. The server works in real time, so the frames come a little apart.</summary>
    protected static void Until(string what, Func<bool> condition)
    {
        var patience = Stopwatch.StartNew();
        while (!condition())
        {
            Assert.True(patience.Elapsed.TotalSeconds < 10, $"it never happened that {what}");
            Play(0.02f);
            Thread.Sleep(1);
        }
    }

    /// <summary>The first open view's button that reports this flag.</summary>
    protected static void Press<TView>(string flag) where TView : UIContainer
    {
        FlagButton button = UIRoot.GetSingleUI<TView>()!.transform!.GameObject.GetComponentsInChildren<FlagButton>().First(it => it.Flag == flag);
        button.onClick.Invoke(flag, button.GameObject);
    }

    protected static bool IsOpen<TView>() where TView : UIContainer => UIRoot.GetSingleUI<TView>() is { transform: not null };
}
