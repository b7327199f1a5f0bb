using System.Data.Common;
using System.Diagnostics;
using System.Net.WebSockets;
using Kestrune.Client;
using Kestrune.Engine;
using Kestrune.Server;

namespace Kestrune.Desktop;

/// <summary>The program's own game server. It starts beside the window, and the player hears of what goes wrong with it.</summary>
internal sealed class LocalServer : IDisposable
{
    private readonly Task<GameServer> _start;

    /// <param name="folder">Without one the players live as long as the program.</param>
    public LocalServer(string? folder, string account, KeyRing keys)
    {
        _start = Task.Run(() => Start(folder, token => Holds(keys, account, token) ? account : null));
        Ready = FindPlayer(account, keys);
    }

    /// <summary>Who logs in now meets his player. Fails when the server does not start.</summary>
    public Task Ready { get; }

    public void Dispose()
    {
        Task.WaitAny(_start);  // unlike Wait, it does not throw a failure again
        if (_start.IsCompletedSuccessfully) _start.Result.Dispose();
    }

    /// <summary>
    /// A new key begins a new player. So before one is made for somebody who may have played here, he is asked. Until that is settled
    /// nobody logs in: where a disk is full or can't be read, he would begin anew and never be asked again.
    /// </summary>
    private async Task FindPlayer(string account, KeyRing keys)
    {
        GameServer server = await _start;
        while (true)
        {
            try
            {
                if (await Patiently(() => FindLost(server, account, keys)) is { } player && await IsHis(player))
                    server.ChangeToken(player.Id, keys.Find(account) ?? keys.Make(account));
                return;
            }
            catch (Exception e) when (e is IOException or DbException)
            {
                Log.Warn(e.Message);
            }
            await Ask("无法登录", "登录信息暂时无法读取或保存。\n请检查磁盘空间和文件权限，然后重试。\n你的存档没有改变。", OkBoxType.OK, "重试");
        }
    }

    /// <summary>
    /// The player whose key is lost, if it may be this account's. His key is looked for among those of earlier versions, too, and nobody
    /// else's player is offered to him.
    /// </summary>
    private static UnclaimedPlayer? FindLost(GameServer server, string account, KeyRing keys)
    {
        string? key = keys.Find(account);
        if (key == null && keys.FindOlder(account).FirstOrDefault(server.Knows) is { } older) key = keys.Keep(account, "", older);
        if (key != null && server.Knows(key)) return null;
        // Earlier versions did not store whose account a player is. While any key still opens somebody, the ring is not lost.
        bool hasRing = keys.OfThisVersion.Any(server.Knows);
        return server.FindPlayerOf(account) ?? (hasRing ? null : server.FindUnclaimed(keys.All));
    }

    private static async Task<T> Patiently<T>(Func<T> read)
    {
        for (var waiting = Stopwatch.StartNew(); ; await Task.Delay(TimeSpan.FromSeconds(DesktopSdk.Pause)))
        {
            try
            {
                return read();
            }
            catch (Exception e) when (e is IOException or DbException && waiting.Elapsed.TotalSeconds < DesktopSdk.Patience) { }
        }
    }

    private static bool Holds(KeyRing keys, string account, string token)
    {
        try
        {
            return keys.Find(account) == token;
        }
        catch (IOException)
        {
            return false;
        }
    }

    private static Task<bool> IsHis(UnclaimedPlayer player) => Ask("找到存档",
        $"登录信息丢失了，但存档还在：\n{player.Name}，{player.LastDay:M月d日}玩过。\n要继续这份存档吗？\n重新开始也不会删除它。",
        OkBoxType.OK_CANCEL, "继续", "重新开始");

    private static Task<bool> Ask(string title, string text, OkBoxType type, string yes, string no = "")
    {
        // What follows may wait for a disk, and is not to do so in a frame.
        var answer = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
        MainLoop.Post(() => UIRoot.ShowTipsBox(title, text, type, () => answer.SetResult(true), () => answer.SetResult(false), okText: yes, cancelText: no));
        return answer.Task;
    }

    private static GameServer Start(string? folder, Func<string, string?> accountOf)
    {
        GameServer server;
        try
        {
            server = GameServer.Start(new GameServerOptions
            {
                AnyPortIfTaken = true,
                DataFolder = folder,
                AccountOf = accountOf,
                GmUser = GmSettings.Current?.User,
                GmPassword = GmSettings.Current?.Password,
            });
        }
        catch (Exception e)
        {
            Log.Error($"The local server does not start: {e.Message}");
            // Without it nobody can log in, so the player learns why instead of tapping in vain.
            string text = e switch
            {
                WrongClockException => "系统日期不正确，请校准后重试。",
                DiskFullException => "磁盘已满，进度无法保存。\n请清理磁盘空间后重试，你的存档没有改变。",
                _ => $"暂时无法打开游戏存档，你的存档没有改变。\n请检查磁盘和文件权限，然后重新启动游戏。\n{folder}",
            };
            MainLoop.Post(() => UIRoot.ShowTipsBox("启动失败", text, OkBoxType.OK, MainLoop.Quit, null, okText: "退出"));
            throw;
        }

        PeltoSDKMgr.url = server.Url;
        _ = Knock(server.Url);
        if (server.StoreRepair is { } repair) MainLoop.Post(() => TellOf(repair));
        return server;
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
        string text = repair switch
        {
            { Damage: StoreDamage.Journal } => "上次游戏没有正常结束，最后一小段进度没能找回。",
            { Damage: StoreDamage.FileAndCopy } => "游戏存档已损坏，备份也有部分损坏。\n能找回的进度都已恢复。",
            { CopyTime: { } time } => $"游戏存档已损坏，已恢复到{time:M月d日 HH:mm}的备份。",
            { Damage: StoreDamage.Players } => "游戏存档有部分损坏，且没有可用的备份，其余进度都已保留。",
            _ => "游戏存档已损坏，且没有可用的备份，将重新开始。",
        };
        if (repair.SetAside != null) text += "\n损坏的文件仍保留在存档目录中。";
        UIRoot.ShowTipsBox("存档提示", text, OkBoxType.OK, null, null);
    }
}
