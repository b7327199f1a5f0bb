using static Kestrune.Data.SummonKind;

namespace Kestrune.Tests.Server;

public class SummonRulesTests : RuleTest
{
    [Theory]
    [InlineData(Equipment, new[] { 10001, 10002, 10003, 10004, 10005, 20001, 10011 })]
    [InlineData(Skills, new[] { 70001, 70007 })]
    [InlineData(Companions, new[] { 40001, 40013 })]
    public async Task The_first_draw_holds_the_starting_items_and_only_the_unowned_are_new(int type, int[] certain)
    {
        await using var client = await EnterWith(diamonds: 2000);

        var first = await Draw(client, type, LowDraw);
        Assert.Equal(11, first.Rewards.Count);
        Assert.Subset(Ids(first).ToHashSet(), certain.ToHashSet());
        Assert.Equal(Ids(first).Distinct(), first.NewItemIds);

        var second = await Draw(client, type, HighDraw);
        Assert.Equal(Ids(second).Except(Ids(first)), second.NewItemIds);
        Assert.Equal((2, 16), (second.SummonDto.Lv, second.SummonDto.Exp));  // 46 drawn, 30 of them for the level
        Server.Act(client, player =>
        {
            Assert.Equal(0, player.Profile.Diamonds);
            Assert.Equal(46, player.Progress(Goal.ItemsSummoned, type));
            Assert.All(Ids(first).Concat(Ids(second)), id => Assert.Equal(1, player.Get<Collectibles>().LevelOf(id)));
        });

        await using var again = await Enter();
        var summons = (await again.Ask<S2CSummonInfo>(Game.SummonInfo, new C2SSummonInfo())).SummonDtos;
        Assert.Equal([Equipment, Skills, Companions], summons.Select(summon => summon.Type));
        Assert.Equal(second.SummonDto, summons.Single(summon => summon.Type == type));
    }

    [Theory]
    [InlineData(Equipment, HighDraw, Tip.NotEnoughDiamonds)]
    [InlineData(Equipment, AdvertDraw, Tip.NotFulfilled)]  // none was watched
    [InlineData(Equipment, 4, Tip.NotFulfilled)]
    [InlineData(2204, LowDraw, Tip.NotFulfilled)]
    [InlineData(Skills, LowDraw, Tip.Locked)]
    internal async Task A_refused_draw_has_no_reply_and_costs_nothing(int type, int lotteryType, Tip tip)
    {
        await using var client = await Enter();
        Server.Act(client, player =>
        {
            player.Open(ModuleId.EquipmentSummon);
            player.Profile.Diamonds = 1499;
        });

        Assert.Equal((int)tip,
            await client.Refused(Game.SummonLottery, new C2SSummonLottery { Type = type, LotteryType = lotteryType }));
        Assert.DoesNotContain(Game.SummonLottery, client.Codes);
        Server.Act(client, player => Assert.Equal((1499, 0), (player.Profile.Diamonds, player.Get<Collectibles>().Owned.Count)));
    }

    [Theory]
    [InlineData(0, 11, 12)]
    [InlineData(23, 34, 35)]
    [InlineData(24, 35, 35)]
    public async Task An_advert_pays_for_one_draw_and_the_next_is_larger(int earlier, int size, int next)
    {
        await using var client = await EnterWith(diamonds: 0);
        Server.Act(client, player =>
        {
            player.Get<Summons>().Of(Skills).AdvertDraws = earlier;
            player.Get<Adverts>().Of(2).Watched = 1;
        });

        var draw = await Draw(client, Skills, AdvertDraw);
        Assert.Equal((size, next), (draw.Rewards.Count, draw.SummonDto.AdLotteryCount));
        await client.Refused(Game.SummonLottery, new C2SSummonLottery { Type = Skills, LotteryType = AdvertDraw });
    }

    [Fact]
    public async Task Grades_come_as_often_as_the_shown_chances_say()
    {
        const int Draws = 200, Items = Draws * 35, TopLevel = 10;
        await using var client = await EnterWith(diamonds: Draws * 1500);
        Server.Act(client, player => player.Get<Summons>().Of(Equipment).Drawn = 99999);
        List<int> drawn = [];
        for (int i = 0; i < Draws; i++) drawn.AddRange(Ids(await Draw(client, Equipment, HighDraw)));

        Server.Act(client, player =>
        {
            var items = drawn.ConvertAll(id => player.Tables.Get<ItemConfigTable>().Find(id)!);
            string weights = player.Tables.Get<SummonLevelConfigTable>().GetConfigByLevel(Equipment, TopLevel)!.Weight;
            foreach ((int grade, int weight) in PairText.Parse(weights))
                AssertAbout(Items * (weight / 1e6), items.Count(item => item.Grade == grade));
            AssertAbout(Items / 2, items.Count(item => item.ItemCategory == ItemConfigTable.Category_Weapon));
        });

        static void AssertAbout(double expected, int seen) => Assert.Equal(expected, seen, tolerance: 4 * Math.Sqrt(expected));
    }

    [Fact]
    public async Task Whoever_draws_a_whole_level_gets_each_grade_as_often_as_anybody_else()
    {
        const int FirstLevel = 30, SecondLevel = 60;
        await using var client = await EnterWith(diamonds: 1500);
        Server.Act(client, player =>
        {
            (player.Get<Summons>().Of(Equipment).Drawn, player.Get<Summons>().Of(Equipment).AdvertDraws) = (FirstLevel, 14);
            player.Get<Adverts>().Of(1).Watched = 1;
        });
        List<int> drawn = [.. Ids(await Draw(client, Equipment, HighDraw)), .. Ids(await Draw(client, Equipment, AdvertDraw))];

        Assert.Equal(SecondLevel, drawn.Count);
        Server.Act(client, player =>
        {
            var items = drawn.ConvertAll(id => player.Tables.Get<ItemConfigTable>().Find(id)!);
            foreach ((int grade, int weight) in PairText.Parse(player.Tables.Get<SummonLevelConfigTable>().GetConfigByLevel(Equipment, 2)!.Weight))
                Assert.Equal(SecondLevel * (weight / 1e6), items.Count(item => item.Grade == grade), tolerance: 1);
        });
    }

    private async Task<TestClient> EnterWith(int diamonds)
    {
        var client = await Enter();
        Server.Act(client, player =>
        {
            player.OpenAll();
            player.Profile.Diamonds = diamonds;
        });
        return client;
    }

    private static Task<S2CSummonLottery> Draw(TestClient client, int type, int lotteryType) =>
        client.Ask<S2CSummonLottery>(Game.SummonLottery, new C2SSummonLottery { Type = type, LotteryType = lotteryType });

    private static IEnumerable<int> Ids(S2CSummonLottery draw) => draw.Rewards.Select(item => item.ItemConfigId);
}
