using Kestrune.Data;
using Kestrune.Pack;
using static Kestrune.Data.BattlePassRewardsConfigTable;

namespace Kestrune.Tables;

/// <summary>The levels of the battle pass, and both tracks of each theme: five rewards that come round and round.</summary>
internal static class PassLadder
{
    private const int TopLevel = 30, LevelExp = 100, BoughtFactor = 3, HeroLevel = 20;

    /// <param name="Grade">The item's own, which its frame shows.</param>
    private sealed record Prize(int Item, int Count, int Grade);

    /// <summary>What tells one theme's rewards from the other's.</summary>
    private sealed record Season(int Theme, Prize Material, Prize Hero);

    private static readonly Season[] _themes =
    [
        new(1, Material: new(ItemId.TalentPoint, 15, 3), Hero: new(100015, 1, 7)),   // Ember, whom only the pass brings
        new(2, Material: new(ItemId.TraitEssence, 40, 4), Hero: new(100012, 1, 6)),  // Rex, the dearest that diamonds buy
    ];

    [Ladder]
    public static IEnumerable<BattlePassLevelConfig> Levels() => Enumerable.Range(1, TopLevel)
        .Select(level => new BattlePassLevelConfig { TypeId = level, Level = level, LevelExp = LevelExp * (level - 1) });

    [Ladder]
    public static IEnumerable<BattlePassRewardsConfig> Rewards() =>
        from season in _themes
        from level in Enumerable.Range(1, TopLevel)
        from track in new[] { FreeTrack, BoughtTrack }
        let prize = track == FreeTrack ? Free(level, season.Material) : Bought(level, season)
        select new BattlePassRewardsConfig
        {
            TypeId = 1000 * season.Theme + 100 * track + level,
            ActivityType = season.Theme,
            BattlePassType = track,
            Level = level,
            Reward = $"{prize.Item}_{prize.Count}",
            QualityImage = $"UIAssets/Atlas/Item[Item_pinzhi{prize.Grade}]",
        };

    private static Prize Free(int level, Prize material) => (level % 5) switch
    {
        1 => new(ItemId.Diamond, 300, 5),
        2 => new(ItemId.ExpStone, 60, 3),
        3 => material,
        4 => new(ItemId.GrowthStone, 12, 4),
        _ => new(ItemId.Diamond, 1000, 5),
    };

    private static Prize Bought(int level, Season season)
    {
        Prize free = Free(level, season.Material);
        return level == HeroLevel ? season.Hero : free with { Count = free.Count * BoughtFactor };
    }
}
