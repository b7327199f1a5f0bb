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

        SummonDto before = State(player, kind.Type);
        int count = Pay(player, kind, request.LotteryType);
        var summon = player.Get<Summons>().Of(kind.Type);
        List<int> certain = summon.Drawn == 0 ? Constants.GetListValue(kind.FirstDrawId, ',') : [];
        List<int> items = [.. ByChance(kind, before.Lv).Take(count - certain.Count), .. certain.TakeLast(count)];

        int[] newItems = [.. items.Distinct().Where(id => !player.Get<Collectibles>().Owned.ContainsKey(id))];
        List<ShowItem> rewards = [.. items.SelectMany(id => player.Give(id, 1))];
        summon.Drawn += count;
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

    /// <summary>Items without end: the grade by the weights that the player is shown, and any item of that grade.</summary>
    private IEnumerable<int> ByChance(SummonKind kind, int level)
    {
        var weights = PairText.Parse(Levels.GetConfigByLevel(kind.Type, level)!.Weight);
        var byGrade = Tables.Get<ItemConfigTable>().Rows
            .Where(item => kind.Categories.Contains(item.ItemCategory))
            .ToLookup(item => item.Grade, item => item.TypeId);
        while (true) yield return Chance.Pick([.. byGrade[Chance.Pick(weights, grade => grade.Count).Id]]);
    }

    /// <summary>Level and experience follow from all that was ever drawn, so they stay true when the ladder changes.</summary>
    private SummonDto State(Player player, int type)
    {
        var summon = player.Get<Summons>().ByType.GetValueOrDefault(type) ?? new();
        int level = 1, exp = summon.Drawn, needed;
        for (; (needed = Levels.GetConfigByLevel(type, level)!.summonTime) > 0 && exp >= needed; level++) exp -= needed;
        int nextAdvertDraw = AdvertDrawSize(type, summon.AdvertDraws);
        return new SummonDto { Type = type, Lv = level, Exp = needed > 0 ? exp : 0, AdLotteryCount = nextAdvertDraw };
    }

    private int AdvertDrawSize(int type, int earlierDraws)
    {
        var config = Config(type);
        return Math.Min(config.AdInit + earlierDraws * config.AdIncre, config.AdMax);
    }

    private SummonTypeConfig Config(int type) => Tables.Get<SummonTypeConfigTable>().GetConfigItemById(type)!;
}
