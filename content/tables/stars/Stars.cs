using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>
/// The stars in the order of the map, their levels, and the levels of the mine that open them. Even the poorest yields a hundred
/// coins: a period is paid in whole ones, and the 2.5 % of a mine level must show in them.
/// </summary>
internal static class Stars
{
    public const int Bronze = ItemId.BronzeStarCoin, Silver = ItemId.SilverStarCoin, Gold = ItemId.GoldStarCoin;

    private const int Rock = 1, Plenty = 2, Element = 3;
    private const int StarLevels = 20, MineLevels = 30, StoreHours = 12, MinutesForExp = 5, BonusPerLevel = 250;
    private const double PriceGrowth = 1.25;

    /// <param name="Yields">So much of a coin at level 1, in so many minutes, and so much more with each level.</param>
    /// <param name="Opening">The price of level 1.</param>
    private sealed record Star(
        string Name, int Type, int MineLevel, int HeroLevel,
        (int Coin, int First, int Minutes, int Gain) Yields, (int Coin, int Price) Opening, string Story);

    private static readonly Star[] _stars =
    [
        new("奶酪星", Rock, 1, 1, (Bronze, 100, 15, 100), (Bronze, 5_000), "硬得像石头的陈年奶酪。缺的那一口，至今没人承认。"),
        new("蘑菇星", Plenty, 2, 10, (Bronze, 400, 30, 100), (Bronze, 10_000), "一场雨过后，蘑菇和铜币会一起从地里冒出来。"),
        new("鲸歌星", Element, 4, 20, (Silver, 200, 60, 100), (Bronze, 15_000), "整颗星球都是海，鲸鱼一唱歌，银币就浮上水面。"),
        new("发条星", Rock, 6, 30, (Bronze, 600, 30, 200), (Silver, 3_000), "不知是谁上的发条，滴答滴答转了一万年。"),
        new("蜜糖星", Plenty, 9, 40, (Gold, 100, 240, 100), (Silver, 10_000), "蜜蜂把金币封在蜂蜡里。轻一点挖，别吵醒它们。"),
        new("冰棱星", Element, 12, 60, (Silver, 400, 60, 200), (Bronze, 80_000), "冷得连星光都会结冰，敲下来就是亮闪闪的银币。"),
        new("甜圈星", Plenty, 15, 80, (Bronze, 1600, 20, 400), (Gold, 1_500), "中间的洞不是挖出来的，矿工们对此反复声明。"),
        new("熔火星", Rock, 19, 100, (Gold, 200, 180, 100), (Silver, 40_000), "脾气很大，每发一次火，就喷出一把滚烫的金币。"),
        new("紫晶星", Rock, 23, 130, (Silver, 600, 30, 200), (Gold, 4_000), "外表灰头土脸，心里却藏着整片星海最美的水晶。"),
        new("日冕星", Element, 27, 160, (Gold, 300, 120, 100), (Gold, 8_000), "群星的国王。只有最老练的英雄才受得了它的热情。"),
    ];

    /// <param name="number">Its place on the map, from 1.</param>
    public static int IdOf(int number) => StarListConfigTable.FirstStar + number - 1;

    [Ladder]
    public static IEnumerable<ItemConfig> Items() => _stars.Select((star, i) => new ItemConfig
    {
        TypeId = IdOf(i + 1),
        ItemCategory = ItemConfigTable.Category_Star,
        ItemType = "星球",
        Grade = 2 + i / 2,
        Name = star.Name,
        Icon = $"UIAssets/Atlas/Star[star_{i + 1}]",
        Desc = star.Story,
    });

    [Ladder]
    public static IEnumerable<StarListConfig> Map() => _stars.Select((star, i) => new StarListConfig
    {
        TypeId = IdOf(i + 1),
        StarName = star.Name,
        StarInro = star.Story,
        StarType = star.Type,
        ProduceId = star.Yields.Coin,
        CostId = star.Opening.Coin,
        MiningLevel = star.HeroLevel,
        TimePerMining = star.Yields.Minutes * 60,
        MaxMiningTime = StoreHours * 3600,
        ExpPerMining = star.Yields.Minutes / MinutesForExp,
        UnlockLevel = star.MineLevel,
        MaxLevel = StarLevels,
    });

    /// <summary>Level 0 names the yield of level 1: a star that is not opened shows what it would give.</summary>
    [Ladder]
    public static IEnumerable<StarLevelConfig> Levels() => _stars.SelectMany((star, i) =>
        Enumerable.Range(0, StarLevels + 1).Select(level => new StarLevelConfig
        {
            TypeId = LevelKey.Of(IdOf(i + 1), level),
            StarId = IdOf(i + 1),
            StarLevel = level,
            CostValue = level < StarLevels ? $"{Curve.Power(star.Opening.Price, PriceGrowth, level)}" : "0",
            MinePerTime = star.Yields.First + star.Yields.Gain * Math.Max(0, level - 1),
        }));

    /// <summary>A star at work earns 12 experience an hour, so the first level takes one hour.</summary>
    [Ladder]
    public static IEnumerable<MiningLevelConfig> Mine() => Enumerable.Range(1, MineLevels).Select(level => new MiningLevelConfig
    {
        TypeId = level,
        Exp = level < MineLevels ? 12 * level * level : 0,
        ItemId = Reward(level).Item,
        Value = Reward(level).Count,
        MiningBonus = BonusPerLevel * (level - 1),
    });

    private static (int Item, int Count) Reward(int mineLevel) => Array.FindIndex(_stars, star => star.MineLevel == mineLevel) switch
    {
        >= 0 and var index => (IdOf(index + 1), 1),
        _ when mineLevel % 10 == 0 => (Gold, 100 * mineLevel),
        _ when mineLevel % 2 == 0 => (Silver, 500 * mineLevel),
        _ => (Bronze, 3000 * mineLevel),
    };
}
