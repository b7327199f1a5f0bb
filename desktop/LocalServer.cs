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
    /// A new key begins a new player. So before one is made for somebody who may have played here, it is looked for among those of
    /// earlier versions, and then he is asked. Nobody else's player is offered to him.
    /// </summary>
    private async Task FindPlayer(string account, KeyRing keys)
    {
        GameServer server = await _start;
        try
        {
            string? key = keys.Find(account);
            if (key == null && keys.FindOlder(account).FirstOrDefault(server.Knows) is { } older) key = keys.Keep(account, "", older);
            if (key != null && server.Knows(key)) return;
            // Earlier versions did not store whose account a player is. While every key still opens somebody, none of those is lost.
            bool isNewHere = key == null && keys.OfThisVersion.ToList() is [_, ..] others && others.All(server.Knows);
            if ((server.FindPlayerOf(account) ?? (isNewHere ? null : server.FindUnclaimed(keys.All))) is not { } player) return;
            if (await IsHis(player)) server.ChangeToken(player.Id, key ?? keys.Make(account));
        }
        catch (IOException e)
        {
            // The login reads the keys, too, and tells him.
            Log.Warn(e.Message);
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

    private static Task<bool> IsHis(UnclaimedPlayer player)
    {
        var answer = new TaskCompletionSource<bool>();
        MainLoop.Post(() => UIRoot.ShowTipsBox("找到存档",
            $"登录信息丢失了，但存档还在：\n{player.Name}，{player.LastDay:M月d日}玩过。\n要继续这份存档吗？\n重新开始也不会删除它。",
            OkBoxType.OK_CANCEL, () => answer.SetResult(true), () => answer.SetResult(false), okText: "继续", cancelText: "重新开始"));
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
                _ => $"无法打开游戏存档：{folder}",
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
