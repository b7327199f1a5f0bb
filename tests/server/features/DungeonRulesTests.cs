namespace Kestrune.Tests.Server;

public class DungeonRulesTests : RuleTest
{
    private const int Boss = DungeonConfigTable.Boss, Zombie = DungeonConfigTable.Zombie, BossAdvert = 15, Guard = 1, King = 2;

    protected override IEnumerable<IConfig> Rows =>
    [
        new BossStageConfig { TypeId = Boss + 1, EnemyList = "1_2|2_1", DiamondRewardsValue = 100 },
        new BossStageConfig { TypeId = Boss + 2, EnemyList = "2_1", DiamondRewardsValue = 150 },
        new BossEnemyConfig { TypeId = Guard, HP = "1", Attack = "1", EnemyRescId = [1101] },
        new BossEnemyConfig { TypeId = King, HP = "1", Attack = "1", EnemyRescId = [1101] },
        new ZombieBossConfig { TypeId = 340001001, Hp = "100", atk = "1", otherReward = ["90007_1"] },
        new ZombieBossConfig { TypeId = 340001002, Hp = "100", atk = "1", otherReward = ["90007_2"], traitPoint = ["90009_5"] },
    ];

    /// <summary>Long after the entry before it.</summary>
    private async Task<bool> Begin(TestClient client, int stage, int advert = 0, int after = 60)
    {
        Server.Clock.Now += TimeSpan.FromSeconds(after);
        var request = new C2SEnterDungeon { DungeonId = stage / 10000 * 10000, StageId = stage, AdId = advert };
        return (await client.Ask<S2CEnterDungeon>(Game.StageEnterDungeon, request)).Success;
    }

    private static Task<S2CEndDungeon> End(TestClient client, int stage, bool win, params int[] kills) =>
        client.Ask<S2CEndDungeon>(Game.StageDungeonFightEnd,
            new C2SEndDungeon { DungeonId = Boss, StageId = stage, Win = win, Enemys = { kills } });

    private static Task<S2CEndDungeon> Score(TestClient client, string damage, int level, params int[] enemies) =>
        client.Ask<S2CEndDungeon>(Game.StageDungeonFightEnd, new C2SEndDungeon
        {
            DungeonId = Zombie, StageId = Zombie + 1, DamageRecord = damage, BossLevelRecord = level, Enemys = { enemies },
        });

    private static Task<S2CSweepDungeon> Sweep(TestClient client, int dungeon, int times) =>
        client.Ask<S2CSweepDungeon>(Game.StageSweepDungeon, new C2SSweepDungeon { DungeonId = dungeon, SweepTimes = times });

    private static async Task<DungeonDetail> Detail(TestClient client, int dungeon) =>
        (await client.Ask<S2CDungeonList>(Game.StageDungeonList, new C2SDungeonList())).Dungeons.Single(it => it.DungeonId == dungeon);

    [Theory]
    [InlineData(Boss, 0)]
    [InlineData(Boss + 2, 0)]                      // the first level is not cleared
    [InlineData(Zombie + 2, 0)]
    [InlineData(DungeonConfigTable.Money + 1, 0)]  // locked
    [InlineData(360001, 0)]
    [InlineData(Boss + 1, BossAdvert)]             // not watched
    public async Task An_entry_that_is_not_his_is_refused_and_costs_nothing(int stage, int advert)
    {
        await using var client = await EnterOpen(ModuleId.BossDungeon, ModuleId.ZombieDungeon);
        Assert.False(await Begin(client, stage, advert));
        Assert.Equal(2, (await Detail(client, Boss)).RemainKeys);
        Assert.False((await End(client, stage, false)).Success);
    }

    [Fact]
    public async Task A_win_needs_every_enemy_and_pays_once()
    {
        await using var client = await EnterOpen(ModuleId.BossDungeon, ModuleId.ZombieDungeon);
        Assert.True(await Begin(client, Boss + 1));
        Assert.False((await End(client, Boss + 1, true, Guard, King)).Success);
        Assert.False((await End(client, Boss + 2, true, King)).Success);
        Assert.Equal("90002_100", ItemText.Write((await End(client, Boss + 1, true, Guard, King, Guard)).ShowItems));
        Assert.False((await End(client, Boss + 1, true, Guard, King, Guard)).Success);

        Assert.True(await Begin(client, Boss + 2));
        Assert.Equal(new S2CEndDungeon { Success = true }, await End(client, Boss + 2, false, King));
        Assert.True(await Detail(client, Boss) is { CurrentPassedStage: Boss + 1, RemainKeys: 0 });
        Server.Act(client,
            player => Assert.Equal((2, 1), (player.Progress(Goal.DungeonRuns, Boss), player.Progress(Goal.DungeonLevel, Boss))));
    }

    [Fact]
    public async Task Tickets_run_out_an_advert_pays_once_and_the_next_day_fills_up()
    {
        await using var client = await EnterOpen(ModuleId.BossDungeon, ModuleId.ZombieDungeon);
        Assert.True(await Begin(client, Boss + 1));
        Assert.True(await Begin(client, Boss + 1, after: 0));  // a double tap
        Assert.True(await Begin(client, Boss + 1));
        Assert.False(await Begin(client, Boss + 1));

        Server.Act(client, player =>
        {
            player.Get<Adverts>().Of(BossAdvert).Watched = 1;
            player.Give(ItemId.ZombieTicket, 3);
        });
        Assert.False(await Begin(client, Zombie + 1, BossAdvert));
        Assert.True(await Begin(client, Boss + 1, BossAdvert));
        Assert.False(await Begin(client, Boss + 1, BossAdvert));

        Server.Clock.Now = DateTimeOffset.FromUnixTimeSeconds((await Detail(client, Boss)).RefreshTime);
        Assert.Equal((2, 5), ((await Detail(client, Boss)).RemainKeys, (await Detail(client, Zombie)).RemainKeys));
    }

    [Theory]
    [InlineData("", 1, 340001001)]
    [InlineData("-5", 1, 340001001)]
    [InlineData("99", 2, 340001002)]  // too little for that level
    [InlineData("150", 0, 340001001)]
    [InlineData("150", 2, 340001001)]
    public async Task A_score_that_does_not_add_up_is_refused(string damage, int level, int enemy)
    {
        await using var client = await EnterOpen(ModuleId.BossDungeon, ModuleId.ZombieDungeon);
        await Begin(client, Zombie + 1);
        Assert.False((await Score(client, damage, level, enemy)).Success);
        Assert.Equal(0, (await Detail(client, Zombie)).EverChallengedBoss);
    }

    [Fact]
    public async Task The_zombie_pays_by_level_and_the_best_score_stays()
    {
        await using var client = await EnterOpen(ModuleId.BossDungeon, ModuleId.ZombieDungeon);
        await Begin(client, Zombie + 1);
        Assert.False((await Score(client, new string('9', 5000), 3, 340001002)).Success);
        Assert.Equal("90007_2,90009_5", ItemText.Write((await Score(client, "200", 3, 340001002)).ShowItems));
        await Begin(client, Zombie + 1);
        Assert.Equal("90007_1", ItemText.Write((await Score(client, "0", 1)).ShowItems));  // over before he appeared
        Assert.True(await Detail(client, Zombie) is { DamageRecord: "200", BossLevelRecord: 3, EverChallengedBoss: 1 });
    }

    [Theory]
    [InlineData(true, 0, 1)]
    [InlineData(true, 1, 2)]
    [InlineData(false, 0, 2)]
    [InlineData(false, 1, 2)]
    public async Task Only_a_fight_that_broke_off_gives_its_ticket_back_and_never_beyond_the_days(bool retreats, int daysAway, int tickets)
    {
        await using var client = await EnterOpen(ModuleId.BossDungeon, ModuleId.ZombieDungeon);
        await Begin(client, Zombie + 1);
        if (retreats) Assert.Equal(new S2CEndDungeon { Success = true }, await Score(client, "", 0));
        await client.DisposeAsync();
        Server.Clock.Now += TimeSpan.FromDays(daysAway);
        await using var next = await Enter();
        Assert.True(await Detail(next, Zombie) is { EverChallengedBoss: 0 } zombie && zombie.RemainKeys == tickets);
    }

    [Fact]
    public async Task A_member_sweeps_his_best_level_with_tickets_and_then_with_adverts_he_need_not_watch()
    {
        await using var client = await EnterOpen(ModuleId.BossDungeon, ModuleId.ZombieDungeon);
        Server.Act(client, player => player.Get<Dungeons>().Of(Boss).PassedStage = Boss + 2);
        Assert.False((await Sweep(client, Boss, 1)).Success);
        Server.Act(client, player => player.Profile.IsMember = true);
        foreach ((int dungeon, int times) in new[] { (Zombie, 1), (Boss, 0), (Boss, -1), (Boss, 3) })
            Assert.False((await Sweep(client, dungeon, times)).Success);

        Server.Act(client, player => player.Give(ItemId.AdvertFreeCard, 1));
        Assert.False((await Sweep(client, Boss, 5)).Success);
        Assert.Equal("90002_450", ItemText.Write((await Sweep(client, Boss, 3)).ShowItems));
        Assert.True(client.Last<S2CAdvertisementUpdate>(Game.AdUpdate).AdDto is { Count: 1, UsedCount: 1 });
        Assert.False((await Sweep(client, Boss, 2)).Success);
        Assert.Equal((0, 2), ((await Detail(client, Boss)).RemainKeys, (await Detail(client, Zombie)).RemainKeys));
        Assert.Equal(3, Held(client, player => player.Progress(Goal.DungeonRuns, Boss)));

        Server.Act(client, player => player.Get<Dungeons>().Of(Zombie).BestLevel = 2);
        Assert.Equal("90007_4,90009_10", ItemText.Write((await Sweep(client, Zombie, 2)).ShowItems));
    }
}
