/*
 * Plays the tutorial's groups while something goes wrong, in a different way for each test. Tour
 * brings up one group after another, by quests and then by request, and hands it to the test's own
 * loop, which runs until Guide.GuideGroup is no longer _group. NextMoment is the smallest step of
 * such a loop. CountRequest feeds the counter that NextMoment watches, and LookAtThePurse notes
 * the groups that took something, which Tour judges at the end.
 */
using System.Numerics;
using Kestrune.Network;
using Kestrune.Tests.Client;

namespace Kestrune.Tests.Whole;

/// <summary>Every group of the tutorial, upset at each step and after each request. It must end, and take its price once.</summary>
public class GuideUpheavalTests : WholeGameTest
{
    private const int NecklaceQuest = 92, LeagueRules = 113, FirstStar = 127, StarLevel = 20;

    /// <summary>
    /// These leave without a tap of his. If they counted, a moment could end before the guide had
    /// got anywhere.
    /// </summary>
    private static readonly Game[] OfTheBackground = [Game.GtPlayerHeartbeat, Game.StageDefeatEnemy, Game.StageEndRound];

    /// <summary>
    /// A group enters once for each look that finds the purse smaller, so a second entry means that
    /// it took its price twice.
    /// </summary>
    private readonly List<int> _payingGroups = [];
    private Dictionary<int, BigInteger> _purse = [];
    private int _group, _requests;

    public GuideUpheavalTests() => NetProxy.MessagePassed += CountRequest;

    private static GuideMgr Guide => GuideMgr.Ins;

    /// <summary>
    /// The event is static and would otherwise go on calling this instance after its test.
    /// </summary>
    public override void Dispose()
    {
        NetProxy.MessagePassed -= CountRequest;
        base.Dispose();
    }

    /// <summary>A group begins anew after a login, so each time he gets one moment further, until it counts as finished.</summary>
    [Fact]
    public void Killed() => Tour(() =>
    {
        // The first round is killed after one moment, the second after two, and so on. Moments
        // left over once the group has ended return at once.
        for (int moments = 1; Guide.GuideGroup == _group; moments++)
        {
            for (int i = 0; i < moments; i++) NextMoment();
            Restart();
            Driver.Settle();
            LookAtThePurse();
        }
    });

    [Fact]
    public void Cut_off_from_the_answers() => Tour(() =>
    {
        while (Guide.GuideGroup == _group)
        {
            // The answer is still under way when the line is cut, as NextMoment may return as soon
            // as the request has left.
            Driver.Line.Delay = 1;
            NextMoment();
            Befall(Upheaval.Cut);
        }
    });

    /// <summary>The party earns on, and he finds what he has left.</summary>
    [Fact]
    public void Left_to_itself() => Tour(() =>
    {
        while (Guide.GuideGroup == _group)
        {
            Until("a tap is due, or the group is over", () => Guide.GuideController.AwaitedTap != null || !Guide.IsGuiding);
            if (Guide.IsGuiding) Leave();
            if (Guide.IsGuiding) NextMoment();
        }
    });

    /// <summary>
    /// Nobody taps for 610 frames of 0.1 seconds, 61 seconds in all, and coins must have come in by
    /// then or within the next minute. Moving the pointer without a press must then find the same
    /// step and a battle speed of 0.
    /// </summary>
    private void Leave()
    {
        Play(1);
        int step = Guide.CurGuideId;
        string[] windows = Windows();
        BigInteger coins = PlayerMgr.Ins.GetCoinCountBigInt();
        for (int tenths = 0; tenths < 610; tenths++) Driver.Frame(0.1f);
        Until($"coins come in at step {step}", () => PlayerMgr.Ins.GetCoinCountBigInt() > coins, seconds: 60);
        PointerInput.Move(default);
        Play(0.1f);
        Assert.Equal((step, 0), (Guide.CurGuideId, MainStageMgr.Ins.BattleSpeed));
        // Only windows that vanished fail here; new ones may have come.
        Assert.Empty(windows.Except(Windows()));

        static string[] Windows() => [.. UIRoot.Instance.Default.Children.Concat(UIRoot.Instance.PopUp.Children)
            .Where(window => window.GameObject.ActiveSelf).Select(window => window.GameObject.Name)];
    }

    [Theory]
    [InlineData(Mishap.FullDisk)]
    [InlineData(Mishap.LostLink)]
    [InlineData(Mishap.LostAnswer)]
    public void Each_request_fails_once(Mishap mishap)
    {
        AllowError("disk is full");
        HashSet<string> failed = [];
        Action<ByteBuf>? send = null;
        Driver.AfterFrame += () =>
        {
            // Looked at after every frame, because the sender may be replaced during play. Without
            // the comparison Fail would be stored as its own target and call itself without end.
            if (NetUtil.Sender != Fail) (send, NetUtil.Sender) = (NetUtil.Sender, Fail);
        };
        Tour(() =>
        {
            while (Guide.GuideGroup == _group) NextMoment();
        });
        // Guards against a run in which hardly anything failed: ten finished groups need at least
        // 21 different failures.
        Assert.True(failed.Count > 2 * Guide.CompleteGuide.Count);

        void Fail(ByteBuf request)
        {
            var code = (Game)request.BufType;
            // The start of a group counts although the guide isn't guiding yet.
            bool isGuided = code == Game.GuideInfoStart || Guide.IsGuiding && !OfTheBackground.Contains(code);
            // The key holds code and content, so the same request passes when repeated, while
            // another content fails once too. Add stands last, so a request made without a
            // connection doesn't use up its failure.
            if (isGuided && TcpNetworkMgr.Ins.IsConnected && failed.Add($"{code} {Convert.ToHexString(request.GetRaw())}"))
                Driver.FailNext(code, mishap);
            send!(request);
        }
    }

    private void Tour(Action playGroup)
    {
        EnterGame(guided: true);
        PlayWhatComes();
        foreach (int quest in GuideWalkTests.OpeningQuests())
        {
            // The quest before is finished on his behalf, and the tap on its reward brings on the
            // one whose group is wanted. The necklace must be there before that tap.
            Driver.FinishMainQuest(quest - 1);
            if (quest == NecklaceQuest) OnServer(player => NecklaceRules.Give(player, 30001, 1, []));
            Tap("MainQuestUIView/rewardBtn");
            PlayWhatComes();
        }
        Restart();
        // Changed on the server only; the login at the start of the loop below brings it to the
        // client.
        OnServer(player => player.Get<Heroes>().Owned[player.Get<Heroes>().InUse].Level = StarLevel);
        foreach (int group in (int[])[FirstStar, GuideUnlockConfigTable.DefeatGuideId, LeagueRules])
        {
            Restart();
            // They come with a defeat or a fight's result, and again with the next if the request was lost.
            for (int tries = 0; tries < 2 && !Guide.IsGuiding; tries++)
            {
                Guide.RequestStartGuide(group);
                Play(4);
            }
            PlayWhatComes();
        }

        // A group added to the table fails here until the tour reaches it.
        Assert.Equal(Guide.GuideUnlockDic.Keys.Order(), Guide.CompleteGuide);
        Assert.Equal(_payingGroups.Distinct(), _payingGroups);
        GoHome();
        AssertTheCampaignGoesOn();

        void PlayWhatComes()
        {
            Until($"a group follows {_group}", () => Guide.IsGuiding);
            while (Guide.IsGuiding)
            {
                _group = Guide.GuideGroup;
                // Enough to pay again, should it ask him to.
                OnServer(player => Purse(player).ToList().ForEach(item => player.Give(item.Key, BigInteger.Min(item.Value * 3, 5000))));
                // Read after the gift, or the gift could hide a payment.
                _purse = Driver.Read(Purse);
                playGroup();
                LookAtThePurse();
                Driver.Settle();
                if (Guide.IsWaiting) Until("the next group begins", () => Guide.IsGuiding);
            }
        }
    }

    /// <summary>Taps where the guide points until a step is over or a request has left.</summary>
    private void NextMoment()
    {
        // A change of step, request count or group ends the moment. It is checked before tapping,
        // so the effect of one tap is seen before the next is made.
        var before = (Guide.CurGuideId, _requests);
        Until($"step {Guide.CurGuideId} of group {_group} ends", () =>
        {
            if (Guide.GuideGroup != _group || (Guide.CurGuideId, _requests) != before) return true;
            if (Guide.GuideController.AwaitedTap is not { } at) return false;
            PointerInput.Press(at);
            PointerInput.Release(at);
            return false;
        });
    }

    private void LookAtThePurse()
    {
        Dictionary<int, BigInteger> purse = Driver.Read(Purse);
        // An item used up is missing from the new purse and counts as zero, hence as paid. Gains
        // don't matter.
        if (_purse.Any(item => purse.GetValueOrDefault(item.Key) < item.Value)) _payingGroups.Add(_group);
        _purse = purse;
    }

    /// <summary>Without the dungeons' tickets, which a login gives back for a fight that was broken off.</summary>
    private static Dictionary<int, BigInteger> Purse(Player player) => player.Get<Bag>().Items.Keys
        .Append(ItemId.Diamond).Append(ItemId.Coin)
        .Except(DungeonConfigTable.Ins.Rows.Select(dungeon => dungeon.TicketId))
        .Where(id => player.Count(id) > 0).ToDictionary(id => id, player.Count);

    private void CountRequest(int code, bool isSent)
    {
        if (isSent && !OfTheBackground.Contains((Game)code)) _requests++;
    }
}
