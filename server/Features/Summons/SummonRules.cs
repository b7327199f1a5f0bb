using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The three summons. Every item drawn is a point of experience, and a higher level has better chances.</summary>
internal sealed class SummonRules : Feature
{
    public SummonRules(Rulebook rules) : base(rules)
    {
        On<C2SSummonInfo>(Game.SummonInfo, (player, _) =>
            new S2CSummonInfo { SummonDtos = { SummonKind.All.Select(kind => State(player, kind.Type)) } });
        On<C2SSummonLottery>(Game.SummonLottery, Draw);
    }

    private SummonLevelConfigTable Levels => Tables.Get<SummonLevelConfigTable>();

    private S2CSummonLottery Draw(Player player, C2SSummonLottery request)
    {
        var kind = SummonKind.Find(request.Type);
        Refusal.Unless(kind != null);
        player.Require(kind.Module);

        int count = Pay(player, kind, request.LotteryType);
        var summon = player.Get<Summons>().Of(kind.Type);
        List<int> certain = summon.Drawn == 0 ? Constants.GetListValue(kind.FirstDrawId, ',') : [];
        summon.Drawn += certain.Count;
        List<int> items = [.. Enumerable.Range(0, count - certain.Count).Select(_ => Deal(kind, summon)), .. certain];

        int[] newItems = [.. items.Distinct().Where(id => !player.Get<Collectibles>().Owned.ContainsKey(id))];
        List<ShowItem> rewards = [.. items.SelectMany(id => player.Give(id, 1))];
        player.Report(Goal.ItemsSummoned, count, of: kind.Type);
        return new S2CSummonLottery
        {
            Type = kind.Type,
            Rewards = { rewards },
            SummonDto = State(player, kind.Type),
            NewItemIds = { newItems },
        };
    }

    /// <summary>Answers with the number of items paid for.</summary>
    private int Pay(Player player, SummonKind kind, int lotteryType)
    {
        if (lotteryType == SummonKind.AdvertDraw)
        {
            AdvertRules.Spend(player, kind.Advert);
            return AdvertDrawSize(kind.Type, player.Get<Summons>().Of(kind.Type).AdvertDraws++);
        }

        Refusal.Unless(lotteryType is SummonKind.LowDraw or SummonKind.HighDraw);
        var config = Config(kind.Type);
        bool isLow = lotteryType == SummonKind.LowDraw;
        player.Pay(ItemId.Diamond, PairText.Count(isLow ? config.LowCost : config.HighCost));
        return isLow ? config.LowCount : config.HighCount;
    }

    /// <summary>
    /// Each level deals its items like cards: as many of a grade as the chances say that the player is shown, in an order of chance.
    /// If every draw had its own luck, the first hour would make one player many times as strong as another.
    /// </summary>
    private int Deal(SummonKind kind, Summons.Summon summon)
    {
        if (summon.Cards.Values.Sum() <= 0) summon.Cards = NewCards(kind.Type, summon.Drawn);
        (int grade, int left) = Chance.Pick(summon.Cards, cards => cards.Value);
        summon.Cards[grade]--;
        summon.Drawn++;
        // Weapons and armour take turns, and the last card of a grade is a weapon.
        int category = kind.Categories[(left - 1) % kind.Categories.Length];
        return Chance.Pick([.. Tables.Get<ItemConfigTable>().Rows
            .Where(item => item.ItemCategory == category && item.Grade == grade).Select(item => item.TypeId)]);
    }

    /// <summary>The cards for the rest of the level.</summary>
    private Dictionary<int, int> NewCards(int type, int drawn)
    {
        (int level, int exp, int needed) = LevelAt(type, drawn);
        int count = needed > 0 ? needed - exp : SummonLevelConfigTable.ItemsOfTop;
        var weights = PairText.Parse(Levels.GetConfigByLevel(type, level)!.Weight);
        double all = weights.Sum(weight => (double)weight.Count);
        var cards = weights.ToDictionary(weight => weight.Id, weight => (int)Math.Round(weight.Count / all * count));
        cards[weights[0].Id] += count - cards.Values.Sum();
        return cards;
    }

    /// <summary>Level and experience follow from all that was ever drawn, so they stay true when the ladder changes.</summary>
    private SummonDto State(Player player, int type)
    {
        var summon = player.Get<Summons>().ByType.GetValueOrDefault(type) ?? new();
        (int level, int exp, int needed) = LevelAt(type, summon.Drawn);
        int nextAdvertDraw = AdvertDrawSize(type, summon.AdvertDraws);
        return new SummonDto { Type = type, Lv = level, Exp = needed > 0 ? exp : 0, AdLotteryCount = nextAdvertDraw };
    }

    private (int Level, int Exp, int Needed) LevelAt(int type, int drawn)
    {
        int level = 1, needed;
        for (; (needed = Levels.GetConfigByLevel(type, level)!.summonTime) > 0 && drawn >= needed; level++) drawn -= needed;
        return (level, drawn, needed);
    }

    private int AdvertDrawSize(int type, int earlierDraws)
    {
        var config = Config(type);
        return Math.Min(config.AdInit + earlierDraws * config.AdIncre, config.AdMax);
    }

    private SummonTypeConfig Config(int type) => Tables.Get<SummonTypeConfigTable>().GetConfigItemById(type)!;
}
