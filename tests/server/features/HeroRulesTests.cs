using Google.Protobuf;

namespace Kestrune.Tests.Server;

public class HeroRulesTests : RuleTest
{
    private const int Kai = 100001, Tink = 100002, Lira = 100003, Pino = 100004, Brom = 100005, PriceOfPino = 2500;

    protected override IEnumerable<IConfig> Rows =>
        [new RedeemCodeConfig { TypeId = 1, Code = "FRIENDS", Items = $"{Kai}_2,{Tink}_1,{Lira}_1" }];

    private async Task<TestClient> EnterWith(string items, params (int Id, int Level, int Star)[] heroes)
    {
        var client = await Enter();
        Server.Act(client, player =>
        {
            player.Open(ModuleId.HeroRoster);
            player.Give(items);
            foreach (var (id, level, star) in heroes) player.Get<Heroes>().Owned[id] = new() { Level = level, Star = star };
        });
        return client;
    }

    private string Stored(TestClient client) => Held(client, player =>
        PartJson.Write(player.Get<Heroes>()) + PartJson.Write(player.Get<Bag>()) + PartJson.Write(player.Profile));

    private static async Task<HeroItem> Changed(TestClient client, Game code, IMessage request)
    {
        await client.Send(code, request);
        return Assert.Single((await client.Next<S2CHeroList>(Game.HeroInfoList)).Heros);
    }

    [Theory]
    [InlineData(1, 0, 3, 3, 90, 3)]       // 100 and 110 make two levels, and the rest is carried over
    [InlineData(19, 0, 50, 20, 20, 3)]    // the gate of the first star leaves him the other stones
    [InlineData(199, 9, 50, 200, 20, 21)]
    public async Task Stones_become_levels_up_to_the_gate(int level, int star, int stones, int newLevel, int exp, int used)
    {
        var client = await EnterWith("90003_50", (Kai, level, star));
        var hero = await Changed(client, Game.HeroStrength, new C2SHeroStrength { ItemConfigId = Kai, Exp = stones });
        Assert.Equal((newLevel, exp, 50 - used), (hero.Level, hero.Exp, Count(client, ItemId.ExpStone)));
    }

    [Fact]
    public async Task A_talent_for_experience_is_in_what_a_stone_gives()
    {
        var client = await EnterWith("90003_1", (Kai, 9, 0));
        Server.Act(client, player =>
        {
            PromotionTalentConfig talent = player.Tables.Get<PromotionTalentConfigTable>().Rows.First(row => row.AttributeId == AttrId.HeroExpPercent);
            player.Get<Talents>().Of(isCommon: false)[talent.NodeID] = 1;
        });
        Assert.Equal(102, (await Changed(client, Game.HeroStrength, new C2SHeroStrength { ItemConfigId = Kai, Exp = 1 })).Exp);
    }

    [Fact]
    public async Task Only_the_first_star_of_a_player_is_free()
    {
        var client = await EnterWith("90001_10000,90004_5", (Kai, 20, 0), (Tink, 20, 0));
        long coins = Count(client, ItemId.Coin);
        Assert.Equal(1, (await Changed(client, Game.HeroStar, new C2SHeroStar { ItemConfigId = Kai })).Star);
        Assert.Equal((coins, 5), (Count(client, ItemId.Coin), Count(client, ItemId.GrowthStone)));
        Assert.Equal(1, (await Changed(client, Game.HeroStar, new C2SHeroStar { ItemConfigId = Tink })).Star);
        Assert.Equal((coins - 10000, 0), (Count(client, ItemId.Coin), Count(client, ItemId.GrowthStone)));
    }

    [Fact]
    public async Task A_bought_hero_fights_and_the_effects_of_all_count_at_the_next_login()
    {
        var client = await EnterWith($"90002_{PriceOfPino},90003_5", (Kai, 60, 3));
        long diamonds = Count(client, ItemId.Diamond);
        Assert.Equal(0, (await client.Ask<S2CHeroBuy>(Game.HeroBuy, new C2SHeroBuy { ItemConfigId = Pino })).Code);
        await Changed(client, Game.HeroStrength, new C2SHeroStrength { ItemConfigId = Pino, Exp = 5 });
        await Changed(client, Game.HeroPuton, new C2SHeroPuton { ItemConfigId = Pino });

        client = await Enter();
        var list = client.Last<S2CHeroList>(Game.HeroInfoList);
        var effects = client.Last<S2CHeroAttr>(Game.HeroAttr).AttrSet;
        Assert.Equal((Pino, 2, diamonds - PriceOfPino), (list.Dresses, list.Heros.Count, Count(client, ItemId.Diamond)));
        Assert.Equal((1000 + 2000 + 2000, 1000), (effects.AtkPercent, effects.HpPercent));
        Assert.Equal((60, 3), Held(client, player => (player.Progress(Goal.HighestHeroLevel), player.Progress(Goal.HeroStars))));
    }

    [Fact]
    public async Task What_breaks_a_rule_changes_nothing()
    {
        var client = await EnterWith("90001_1000000,90003_2", (Kai, 5, 0), (Tink, 40, 1), (Lira, 200, 10));
        (Game, IMessage, Enum)[] cases =
        [
            (Game.HeroStrength, new C2SHeroStrength { ItemConfigId = Kai, Exp = -5 }, Tip.NotFulfilled),
            (Game.HeroStrength, new C2SHeroStrength { ItemConfigId = Kai, Exp = int.MaxValue }, Tip.NotEnoughItems),
            (Game.HeroStrength, new C2SHeroStrength { ItemConfigId = Tink, Exp = 1 }, HeroTip.NeedsStar),
            (Game.HeroStrength, new C2SHeroStrength { ItemConfigId = Lira, Exp = 1 }, Tip.HighestLevel),
            (Game.HeroStrength, new C2SHeroStrength { ItemConfigId = Pino, Exp = 1 }, Tip.NotOwned),
            (Game.HeroStar, new C2SHeroStar { ItemConfigId = Kai }, HeroTip.LevelTooLow),
            (Game.HeroStar, new C2SHeroStar { ItemConfigId = Tink }, Tip.NotEnoughItems),
            (Game.HeroStar, new C2SHeroStar { ItemConfigId = Lira }, Tip.HighestLevel),
            (Game.HeroPuton, new C2SHeroPuton { ItemConfigId = Pino }, Tip.NotOwned),
        ];
        string before = Stored(client);
        foreach (var (code, request, tip) in cases) Assert.Equal(Convert.ToInt32(tip), await client.Refused(code, request));
        Assert.Equal(before, Stored(client));
    }

    [Theory]
    [InlineData(Brom, (int)HeroTip.NotForSale)]
    [InlineData(ItemId.Diamond, (int)HeroTip.NotForSale)]
    [InlineData(Pino, (int)HeroTip.AlreadyOwned)]
    [InlineData(100012, (int)Tip.NotEnoughDiamonds)]
    public async Task A_purchase_that_fails_says_why(int heroId, int code)
    {
        var client = await EnterWith("90002_5000", (Pino, 1, 0));
        string before = Stored(client);
        Assert.Equal(code, (await client.Ask<S2CHeroBuy>(Game.HeroBuy, new C2SHeroBuy { ItemConfigId = heroId })).Code);
        Assert.Equal(before, Stored(client));
    }

    [Fact]
    public async Task The_roster_is_shut_until_its_quest()
    {
        await using var client = await Enter();
        Assert.Equal((int)Tip.Locked, await client.Refused(Game.HeroStrength, new C2SHeroStrength { ItemConfigId = Kai, Exp = 1 }));
        Assert.Equal((int)Tip.Locked, (await client.Ask<S2CHeroBuy>(Game.HeroBuy, new C2SHeroBuy { ItemConfigId = Pino })).Code);
    }

    [Fact]
    public async Task Each_new_hero_comes_in_a_list_of_his_own_and_one_won_again_as_stones()
    {
        await using var client = await Enter();
        client.Received.Clear();
        var shown = (await client.Ask<S2CRedeemCode>(Game.PlayerRedeemCode, new C2SRedeemCode { Code = "FRIENDS" })).GainItems;
        Assert.Equal([(ItemId.GrowthStone, 40), (Tink, 1), (Lira, 1)], shown.Select(item => (item.ItemConfigId, item.Count)));
        Assert.Equal(2, client.Codes.Count(code => code == Game.HeroInfoList));
        Assert.Equal(Kai, client.Last<S2CHeroList>(Game.HeroInfoList).Dresses);
    }
}
