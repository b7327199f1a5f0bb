/*
 * Reports kills and finished rounds and checks the coins paid and the stages opened. Two limits
 * hold the coins down: a stage pays each of its enemies once until it is ended, and the clock
 * allows only so many stages in a given time. ClearStage therefore reports all kills first and
 * then ends the last round, which lets the same stage pay again. The replaced stages are all
 * alike, so every sum below is a multiple of StageWorth.
 */
namespace Kestrune.Tests.Server;

public class StageRulesTests : RuleTest
{
    /// <summary>
    /// Four waves of two and the two beside the boss make ten common enemies at seven coins, and
    /// the boss adds sixty: 130.
    /// </summary>
    private const int StageWorth = 10 * 7 + 60;

    /// <summary>Three stages with two enemies in every wave, worth seven coins each, and a boss worth sixty.</summary>
    protected override IEnumerable<IConfig> Rows =>
    [
        new MainStageEnemyConfig { TypeId = 1, HP = "1", Attack = "1", GoldAbtain = "7", EnemyRescId = [1] },
        new MainStageEnemyConfig { TypeId = 9, HP = "1", Attack = "1", GoldAbtain = "60", EnemyRescId = [1] },
        .. from stage in new[] { 300001, 300002, 300003 }
           from wave in new[] { 1, 2, 3, 4, 5 }
           select new MainStageConfig
           {
               // The key joins stage and wave, so wave 5 of stage 300001 is row 30000105.
               TypeId = stage * 100 + wave,
               StageId = stage,
               NextStage = stage == 300003 ? 0 : stage + 1,
               StageName = "",
               Wave = wave,
               EnemyList = wave == 5 ? [9, 1, 1] : [1, 1],
               SceneRsc = "",
           },
    ];

    [Fact]
    public async Task Kills_pay_no_more_than_a_stage_can_hold()
    {
        await using var client = await Enter();
        Task<S2CDefeatEnemy> Kill(int stage, params int[] enemies) =>
            client.Ask<S2CDefeatEnemy>(Game.StageDefeatEnemy, new C2SDefeatEnemy { StageId = stage, Round = 1, Enemys = { enemies } });

        Assert.True((await Kill(300001, 1, 1)).Success);
        Assert.Equal("14", client.Last<S2CUpdatePlayer>(Game.PlayerInfoUpdate).PlayerInfo.Coin);

        Assert.False((await Kill(300001, 2)).Success);  // not of this stage
        Assert.False((await Kill(300002, 1)).Success);  // not open yet
        Assert.Equal("14", client.Last<S2CUpdatePlayer>(Game.PlayerInfoUpdate).PlayerInfo.Coin);

        // Two of the ten were paid above, so only eight of these hundred count: 14 + 8 * 7 = 70.
        await Kill(300001, [.. Enumerable.Repeat(1, 100)]);  // ten live there
        Assert.Equal("70", client.Last<S2CUpdatePlayer>(Game.PlayerInfoUpdate).PlayerInfo.Coin);

        // One boss, however often the player's data is asked for in between.
        await Kill(300001, 9, 9, 9);
        await client.Ask<S2CPlayerInfo>(Game.GtPlayerInfo, new C2SPlayerInfo());
        // Asking for the player's data must not start the stage afresh. Both the boss and the ten
        // are used up, so this pays nothing and the sum stays 70 + 60.
        await Kill(300001, 9, 1);
        Assert.Equal("130", client.Last<S2CUpdatePlayer>(Game.PlayerInfoUpdate).PlayerInfo.Coin);
        // Quest progress counts the enemies that were paid, ten and the boss, and not those
        // reported.
        Assert.True(Server.Act(client, player => Assert.Equal(11, player.Progress(Goal.EnemiesDefeated))));
    }

    [Fact]
    public async Task A_bonus_on_coins_is_in_what_a_kill_pays()
    {
        await using var client = await Enter();
        Server.Act(client, player =>
        {
            // The bonus is in ten-thousandths, so 5000 adds one half: 130 becomes 195. It counts
            // only once the necklace is worn.
            NecklaceRules.Give(player, 30001, 1, (AttrId.CoinAddPercent, 5000));
            player.Get<Necklaces>().Worn = player.Get<Necklaces>().LastId;
        });
        await ClearStage(client);
        Assert.Equal(StageWorth * 3 / 2, Count(client, ItemId.Coin));
    }

    [Fact]
    public async Task Rounds_that_end_faster_than_any_fight_pay_only_what_the_clock_allows()
    {
        // The division is between whole numbers, so a part of a stage at the end of the catch-up
        // time is dropped.
        const int allowed = StageWorth * (KillPace.CatchUpSeconds / KillPace.FastestStageSeconds);
        await using (var client = await Enter())
        {
            for (int i = 0; i < 200; i++) await ClearStage(client);
            // The clock stands still for all 200 rounds, so the pay comes from the catch-up time
            // alone. One stage more is tolerated.
            Assert.InRange(Count(client, ItemId.Coin), allowed, allowed + StageWorth);
        }

        // A new login earns no time, but waiting does.
        await using var again = await Enter();
        long before = Count(again, ItemId.Coin);
        await ClearStage(again);
        // The time used up is remembered across logins, or logging in again would be a way to more
        // coins.
        Assert.Equal(before, Count(again, ItemId.Coin));
        Server.Clock.Now += TimeSpan.FromSeconds(KillPace.FastestStageSeconds);
        await ClearStage(again);
        // The time of one fastest stage earns exactly one stage.
        Assert.Equal(before + StageWorth, Count(again, ItemId.Coin));
    }

    /// <summary>
    /// In the second case the last 60 stages are fought in time but told together at the end. At
    /// six seconds each that is 360 seconds, which the catch-up time has to cover.
    /// </summary>
    [Theory]
    [InlineData(6, 0)]   // the fastest hero there is
    [InlineData(6, 60)]  // who tells six minutes at once, after a lost link
    public async Task An_honest_fight_is_paid_in_full(int secondsAStage, int stagesToldLate)
    {
        const int stages = 160;
        await using var client = await Enter();
        for (int i = 0; i < stages; i++)
        {
            Server.Clock.Now += TimeSpan.FromSeconds(secondsAStage);
            if (i < stages - stagesToldLate) await ClearStage(client);
        }
        for (int i = 0; i < stagesToldLate; i++) await ClearStage(client);
        Assert.Equal(stages * StageWorth, Count(client, ItemId.Coin));
    }

    [Fact]
    public async Task A_clock_that_is_set_back_stops_no_coins()
    {
        await using var client = await Enter();
        await ClearStage(client);
        // The time between the two rounds is negative here, and must neither take from the
        // allowance nor block it until the old time is reached again.
        Server.Clock.Now -= TimeSpan.FromDays(1);
        await ClearStage(client);
        Assert.Equal(2 * StageWorth, Count(client, ItemId.Coin));
    }

    [Fact]
    public async Task Stages_open_one_after_the_other()
    {
        await using var client = await Enter();
        async Task<bool> End(int stage, int round, bool lost = false) => (await client.Ask<S2CPassStage>(
            Game.StageEndRound, new C2SPassStage { StageId = stage, Round = round, WasBeated = lost })).Success;

        // In turn: a stage not open yet, a round beyond the five, and a lost last round, which is
        // accepted but opens nothing. Only the won last round opens the next stage, and reaching
        // its third round does not open the one after.
        Assert.False(await End(300002, 1));
        Assert.False(await End(300001, 6));
        Assert.True(await End(300001, 5, lost: true));
        Assert.False(await End(300002, 1));
        Assert.True(await End(300001, 5));
        Assert.True(await End(300002, 3));
        Assert.False(await End(300003, 1));

        await using var again = await Enter();
        // A new login shows that the progress was kept: the refused reports left no trace, and the
        // top stage is the last one finished.
        var progress = again.Last<S2CFightStage>(Game.StageMainProgress);
        Assert.Equal(new S2CFightStage { CurrentStageId = 300002, Round = 3, TopStageId = 300001 }, progress);
    }

    private static async Task ClearStage(TestClient client)
    {
        // The initializer calls Add twice, once with the ten common enemies and once with the
        // boss.
        var kills = new C2SDefeatEnemy { StageId = 300001, Round = 5, Enemys = { Enumerable.Repeat(1, 10), 9 } };
        await client.Ask<S2CDefeatEnemy>(Game.StageDefeatEnemy, kills);
        await client.Ask<S2CPassStage>(Game.StageEndRound, new C2SPassStage { StageId = 300001, Round = 5 });
    }
}
