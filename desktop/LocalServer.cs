using System.Net.WebSockets;
using Kestrune.Client;
using Kestrune.Engine;
using Kestrune.Server;

namespace Kestrune.Desktop;

/// <summary>The program's own game server. It starts beside the window, and the player hears of what goes wrong with it.</summary>
internal sealed class LocalServer : IDisposable
{
    private GameServer? _server;

    /// <param name="folder">Without one the players live as long as the program.</param>
    public LocalServer(string? folder) => Ready = Task.Run(() => Start(folder));

    /// <summary>Fails when the server does not start.</summary>
    public Task Ready { get; }

    public void Dispose()
    {
        Task.WaitAny(Ready);  // unlike Wait, it does not throw a failure again
        _server?.Dispose();
    }

    private void Start(string? folder)
    {
        try
        {
            _server = GameServer.Start(new GameServerOptions
            {
                AnyPortIfTaken = true,
                DataFolder = folder,
                GmUser = GmSettings.Current?.User,
                GmPassword = GmSettings.Current?.Password,
            });
        }
        catch (Exception e)
        {
            Log.Error($"The local server does not start: {e.Message}");
            // Without it nobody can log in, so the player learns why instead of tapping in vain.
            string text = e is WrongClockException ? "系统日期不正确，请校准后重试。" : $"无法打开游戏存档：{folder}";
            MainLoop.Post(() => UIRoot.ShowTipsBox("启动失败", text, OkBoxType.OK, MainLoop.Quit, null, okText: "退出"));
            throw;
        }

        PeltoSDKMgr.url = _server.Url;
        _ = Knock(_server.Url);
        if (_server.StoreRepair is { } repair) MainLoop.Post(() => TellOf(repair));
    }

    /// <summary>A process's first connection takes a fifth of a second at either end; this has it done while the tables load.</summary>
    private static async Task Knock(string url)
    {
        using var socket = new ClientWebSocket();
        socket.Options.Proxy = null;
        await socket.ConnectAsync(new Uri(url), CancellationToken.None);
        await socket.CloseAsync(WebSocketCloseStatus.NormalClosure, null, CancellationToken.None);
    }

    private static void TellOf(StoreRepair repair)
    {
        string text = repair.CopyTime is { } time
            ? $"游戏存档已损坏，已恢复到{time:M月d日 HH:mm}的备份。"
            : "游戏存档已损坏，且没有可用的备份，将重新开始。";
        if (repair.SetAside != null) text += "损坏的文件仍保留在存档目录中。";
        UIRoot.ShowTipsBox("存档提示", text, OkBoxType.OK, null, null);
    }
}
