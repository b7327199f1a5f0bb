/*
 * Gives tests of the whole game a record of what the client sends, a way to bring about each
 * Upheaval, and checks that hold the client against the server or against a fresh start. A test
 * calls PrepareFor before it enters the game, opens windows with Enter, calls Befall and then
 * compares. Befall returns only when he is in the game again, so Look, Windows and the assertions
 * can follow at once. The constructor starts the recording and Dispose ends it, and Dispose also
 * removes the folder that StoreInFiles may have made.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Kestrune.Network;
using Kestrune.Tests.Client;

namespace Kestrune.Tests.Whole;

/// <summary>What must hold of the whole game, whatever has happened to it.</summary>
public abstract partial class WholeGameTest : GameTest
{
    private static readonly string[] Scenery = [nameof(GuideUIView), nameof(GlobalItemTipUIView), nameof(FlyTipsUIView)];

    /// <summary>What the fight, the clocks and the heart send by themselves.</summary>
    private static readonly Game[] OfTheBackground =
        [Game.GtPlayerHeartbeat, Game.StageDefeatEnemy, Game.StageEndRound, Game.StageRefreshFightSpeedUp];

    /// <summary>
    /// Grows through NoteRequest during the whole test; only RequestsOf empties it.
    /// </summary>
    private readonly List<Game> _requests = [];
    private DirectoryInfo? _folder;

    protected WholeGameTest()
    {
        AllowError(DungeonMgr.SettledLine);
        NetProxy.MessagePassed += NoteRequest;
    }

    public override void Dispose()
    {
        // The event outlives the test, so a handler left on it would go on noting requests for a
        // test that is over.
        NetProxy.MessagePassed -= NoteRequest;
        base.Dispose();
        _folder?.Delete(recursive: true);
    }

    /// <summary>What leaves meanwhile, in order.</summary>
    protected Game[] RequestsOf(Action scene)
    {
        // Drops what was sent before the scene, such as the login.
        _requests.Clear();
        scene();
        // An empty list would let a ForEach over it pass without having tried anything.
        Assert.NotEmpty(_requests);
        return [.. _requests];
    }

    /// <summary>Plays a scene for each kind, and says which one a fault belongs to.</summary>
    protected static void ForEach(IEnumerable<Game> requests, Action<Game> scene)
    {
        AllowError("disk is full");
        // A request that the scene sent three times is tried once.
        foreach (Game request in requests.Distinct())
        {
            try
            {
                scene(request);
            }
            catch (Exception e)
            {
                throw new Exception($"when {request} fails: {e.Message}", e);
            }
        }
    }

    private void NoteRequest(int code, bool isSent)
    {
        if (isSent && !OfTheBackground.Contains((Game)code)) _requests.Add((Game)code);
    }

    /// <summary>
    /// These are the upheavals after which Befall logs in or restarts; the others keep the session.
    /// </summary>
    protected static bool EndsTheLogin(Upheaval upheaval) => upheaval is Upheaval.LongCut or Upheaval.Kill or Upheaval.ServerRestart;

    /// <summary>Comes before he enters. Only a server that is to restart gets files, which are slow.</summary>
    protected void PrepareFor(Upheaval upheaval)
    {
        if (upheaval == Upheaval.ServerRestart) StoreInFiles();
    }

    protected string StoreInFiles()
    {
        _folder = Directory.CreateTempSubdirectory("kestrune");
        Driver.StoreIn(_folder.FullName);
        return _folder.FullName;
    }

    /// <summary>Returns when he is in the game again.</summary>
    protected void Befall(Upheaval upheaval)
    {
        switch (upheaval)
        {
            case Upheaval.Cut:
                Cut();
                Until("the link is back", () => TcpNetworkMgr.Ins.IsConnected);
                Driver.Settle();
                break;
            case Upheaval.NewDay: PassDays(1); break;
            case Upheaval.NewWeek: PassDays(7); break;
            case Upheaval.NewSeason: PassDays(40); break;
            case Upheaval.LongCut:
                Cut();
                // Moves the clock on instead of waiting six real minutes.
                Driver.Clock.Advance(TimeSpan.FromMinutes(6));
                LogInWhenTold();
                break;
            case Upheaval.ServerRestart:
                Cut();
                Driver.RestartServer();
                LogInWhenTold();
                break;
            case Upheaval.Kill:
                Cut();
                Restart();
                break;
        }
    }

    /// <summary>The views that are shown, but for those that are always there and those that pass by themselves.</summary>
    protected static string[] Windows() => [.. Sight.Roots().Select(root => root.Name).Except(Scenery).Order()];

    private void Cut()
    {
        Driver.Line.Cut();
        // A delay that a test has set must not slow the link that comes next.
        Driver.Line.Delay = 0;
        Play(0.1f);
    }

    private void LogInWhenTold()
    {
        Tap("DialogTipsBoxUIView/确定");
        // Nothing of the old session may still be open beside the login.
        Assert.Equal([nameof(LoginUIView)], Windows());
        Driver.LogIn();
    }

    /// <summary>
    /// The fixed seed makes the way home the same in each run.
    /// </summary>
    protected void GoHome() => new Monkey(Driver, seed: 1).GoHome();

    protected void AssertTheCampaignGoesOn()
    {
        // The total must rise above this first reading. If following the guide spends coins, they
        // have to be won back first, within 120 rounds of one second.
        BigInteger coins = Driver.Read(player => player.Profile.Coins);
        for (int seconds = 0; Driver.Read(player => player.Profile.Coins) <= coins; seconds++)
        {
            Assert.True(seconds < 120, "the campaign earns no coins any more");
            Driver.FollowGuide();
            Play(1);
        }
    }

    protected void AssertBothEndsCountAlike()
    {
        // Coins won between the two readings would make the ends differ, so the fight stands still
        // until both are taken.
        HoldFight();
        Driver.Settle();
        Assert.Equal(
            Driver.Read(player => Counts(player.Profile.Coins, player.Profile.Diamonds, player.Get<Bag>().Items)),
            Counts(PlayerMgr.Ins.GetCoinCountBigInt(), PlayerMgr.Ins.DiamonCount, ItemMgr.Ins.Items));
        HoldFight(false);
    }

    /// <summary>
    /// An item with a count of 0 equals a missing one, and the order does not matter: 7 with 2, 3
    /// with 0 and 5 with 1 give "[5, 1] [7, 2]".
    /// </summary>
    private static string Counts(BigInteger coins, long diamonds, IEnumerable<KeyValuePair<int, long>> items) =>
        $"{coins} {diamonds} {string.Join(' ', items.Where(item => item.Value != 0).OrderBy(item => item.Key))}";

    // ---- Windows

    protected void Enter(string way)
    {
        // The fight stays held afterwards. TakeWhile is lazy, so each part is looked for only
        // after the one before it has been tapped; an empty way just goes home.
        HoldFight();
        Play(2);
        GoHome();
        // As far as it leads: a diary closes, and a league has no shop between its seasons.
        foreach (string part in way.Split(' ', StringSplitOptions.RemoveEmptyEntries).TakeWhile(Sees)) Tap(part);
        Play(2);
    }

    /// <summary>
    /// Order is ignored, but a text shown twice must be there twice in both.
    /// </summary>
    protected static void AssertAlike(string[] shown, string[] fresh, string when) =>
        Assert.True(shown.Order().SequenceEqual(fresh.Order()),
        $"{when} it shows {string.Join(" | ", shown.Except(fresh))}\nbut after a restart {string.Join(" | ", fresh.Except(shown))}");

    /// <summary>All texts and dots. Of a clock only whether it runs.</summary>
    protected static string[] Look() =>
    [
        .. from window in Sight.Roots()
           where Windows().Contains(window.Name)
           from part in Sight.Below(window)
           let text = part.GetComponent<Text>()?.Content
           where text is [_, ..] || Dot().IsMatch(part.Name)
           select $"{window.Name}/{part.Name} {RunningClock().Replace(text ?? "", "T")}",
    ];

    [GeneratedRegex("red(dot|point)|adpoint", RegexOptions.IgnoreCase)]
    private static partial Regex Dot();

    /// <summary>
    /// The lookahead wants a digit other than 0 after any leading zeros and separators. So 00:05
    /// and 03:20 both become T and look alike, while 00:00 stays as it is and tells a stopped clock
    /// from a running one.
    /// </summary>
    [GeneratedRegex(@"(?=[0:：时分]*[1-9])(\d+([:：]\d+)+|(\d+(小时|时|分钟|分|秒))+)")]
    private static partial Regex RunningClock();
}
