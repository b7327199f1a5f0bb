/*
 * Plays item draws against a test server and checks what they cost, hand out and keep. EnterWith
 * brings in a player with the modules open and a set number of diamonds, Draw sends one request,
 * and Ids lists the drawn items in reward order with repeats, which the checks of positions and
 * levels rely on. Server.Act and Held reach the player's state on the server, to prepare a case or
 * to compare it with the replies.
 */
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
        // This is just enough: 500 for the LowDraw of 11 items and 1500 for the HighDraw of 35, so
        // the balance must end at 0.
        await using var client = await EnterWith(diamonds: 2000);

        var first = await Draw(client, type, LowDraw);
        Assert.Equal(11, first.Rewards.Count);
        // Assert.Subset takes the superset first, so the draw must contain the certain ids, not
        // the reverse.
        Assert.Subset(Ids(first).ToHashSet(), certain.ToHashSet());
        Assert.Equal(Ids(first).Distinct(), first.NewItemIds);

        var second = await Draw(client, type, HighDraw);
        Assert.Equal(Ids(second).Except(Ids(first)), second.NewItemIds);
        Assert.Equal((2, 16), (second.SummonDto.Lv, second.SummonDto.Exp));  // 46 drawn, 30 of them for the level
        Server.Act(client, player =>
        {
            Assert.Equal(0, player.Profile.Diamonds);
            Assert.Equal(46, player.Progress(Goal.ItemsSummoned, type));
            // Ids drawn twice are in here too: a repeat must leave the level at 1.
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
            // Skills stays locked. 1499 is one short of a HighDraw but enough for a LowDraw, so
            // the price is not what refuses the other cases.
            player.Open(ModuleId.EquipmentSummon);
            player.Profile.Diamonds = 1499;
        });

        Assert.Equal((int)tip,
            await client.Refused(Game.SummonLottery, new C2SSummonLottery { Type = type, LotteryType = lotteryType }));
        Assert.DoesNotContain(Game.SummonLottery, client.Codes);
        Server.Act(client, player => Assert.Equal((1499, 0), (player.Profile.Diamonds, player.Get<Collectibles>().Owned.Count)));
    }

    /// <summary>
    /// The size is 11 plus the earlier advert draws, capped at 35: 23 earlier ones give 34, while
    /// 24 give 35 and the next stays there.
    /// </summary>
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

    [Theory]
    [InlineData(Equipment)]
    [InlineData(Skills)]
    [InlineData(Companions)]
    public async Task Each_level_deals_everybody_the_grades_that_it_shows(int type)
    {
        await using var client = await EnterWith(diamonds: 1_000_000);
        SummonKind kind = Find(type)!;
        int gifts = Held(client, player => player.Tables.Constants.GetListValue(kind.FirstDrawId, ',').Count);
        var items = Held(client, player => player.Tables.Get<ItemConfigTable>().Rows.ToDictionary(item => item.TypeId));
        var levels = Held(client, player => player.Tables.Get<SummonLevelConfigTable>().Rows.Where(row => row.TypeId / 100 == type).ToList());

        // The gifts stand at the end of the first draw and follow no weights, so they are cut off.
        // What a level leaves in the queue is carried to the next, as one HighDraw can span two
        // levels.
        Queue<int> drawn = new(Ids(await Draw(client, type, LowDraw)).SkipLast(gifts));
        foreach (var level in levels)
        {
            bool isFirst = level == levels[0], isTop = level == levels[^1];
            // The gifts count towards the first level: of 30 items with 7 gifts, 23 are dealt by
            // weight, 4 from the LowDraw and 19 from a HighDraw, whose other 16 belong to level
            // two.
            int count = isTop ? SummonLevelConfigTable.ItemsOfTop : isFirst ? level.summonTime - gifts : level.summonTime;
            while (drawn.Count < count)
                foreach (int id in Ids(await Draw(client, type, HighDraw))) drawn.Enqueue(id);
            var dealt = Enumerable.Range(0, count).Select(_ => items[drawn.Dequeue()]).ToLookup(item => item.Grade, item => item.ItemCategory);

            foreach ((int grade, int weight) in PairText.Parse(level.Weight))
            {
                // Weights are millionths. Among 23 items a weight of 250,000 expects 5.75, so only
                // 6 passes: the counts are not left to chance, only the order is.
                Assert.Equal(weight / 1e6 * count, dealt[grade].Count(), tolerance: isFirst ? 0.5 : 0.2);
                Assert.All(kind.Categories, category =>
                    Assert.Equal(dealt[grade].Count() / (double)kind.Categories.Length, dealt[grade].Count(it => it == category), tolerance: 0.5));
            }
        }
    }

    [Fact]
    public async Task Any_draw_can_bring_any_grade_even_where_the_level_has_just_one_of_it()
    {
        const int Draws = 400, Gifts = 7;
        await using var client = await EnterWith(diamonds: Draws * 500);
        HashSet<(int Position, int Grade)> seen = [];
        for (int i = 0; i < Draws; i++)
        {
            // With the gifts already counted, each round starts at the same point of the first
            // level and leaves all 11 positions to the weights.
            Server.Act(client, player => player.Get<Summons>().ByType[Equipment] = new() { Drawn = Gifts });
            var draw = await Draw(client, Equipment, LowDraw);
            Server.Act(client, player =>
                seen.UnionWith(Ids(draw).Select((id, position) => (position, player.Tables.Get<ItemConfigTable>().Find(id)!.Grade))));
        }

        // Eleven positions times three grades. If a grade has 1 of 23 places, a position misses it
        // in all 400 draws with a chance of about 2 in 100 million.
        Assert.Equal(11 * 3, seen.Count);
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
