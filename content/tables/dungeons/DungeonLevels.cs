/*
 * Builds the stage and enemy rows of the castle, highway, depot and graveyard. Each level is
 * mapped to a campaign stage, and Campaign.As turns that stage and a base figure into the health
 * and attack of the row. In the castle and depot, stage and enemy rows come from separate methods
 * and meet only through Key: Waves writes the keys into a stage's EnemyList, and Enemy gives the
 * same keys to the enemies. A kind added to a wave therefore needs an enemy row too, or the list
 * names a key without one.
 */
using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>
/// The levels of four dungeons. Each is as hard as a stage of the campaign: who has just cleared that one wins narrowly, so a
/// level holds about 10 health for each second in which he fights.
/// </summary>
internal static class DungeonLevels
{
    /// <summary>
    /// Levels serves the castle, highway and depot. The graveyard has its own count and a gentler
    /// climb: it reaches stage 360 at life 90, the castle stage 332 at level 55.
    /// </summary>
    private const int Levels = 55, ZombieLevels = 90, StagesALevel = 6, StagesAZombie = 4;
    private const int Truck = 3201, Trader = 3301, ZombieKing = 3401;

    private static IEnumerable<int> All => Enumerable.Range(1, Levels);

    // ---- The castle: guards, two captains, and its master.

    private static readonly (int Guard, int Captain, int Master)[] _courts =
    [
        (1301, 2301, 1902), (1204, 2204, 1901), (1305, 2305, 1908), (1309, 2309, 1911), (1315, 2315, 1910),
        (1306, 2306, 1907), (1310, 2310, 1905), (1205, 2205, 1912), (1316, 2316, 1906),
    ];

    /// <summary>
    /// The waves hold 460 base health in all: 60, then 30 + 110, then 260. Changing a count shifts
    /// the difficulty just as changing hp in CastleEnemies does.
    /// </summary>
    [Ladder]
    public static IEnumerable<BossStageConfig> CastleStages() => All.Select(level => new BossStageConfig
    {
        TypeId = DungeonConfigTable.Boss + level,
        NextStageId = Next(DungeonConfigTable.Boss, level),
        StageName = $"首领城堡 第{level}层",
        EnemyList = Waves(DungeonConfigTable.Boss + level, [(Kind.Common, 4)], [(Kind.Common, 2), (Kind.Giant, 2)], [(Kind.Boss, 1)]),
        Time = 60,
        DiamondRewardsValue = 450 + 25 * level,
        SceneRsc = "Scenes/Keep",
    });

    [Ladder]
    public static IEnumerable<BossEnemyConfig> CastleEnemies()
    {
        // Nine courts take turns: level 10 brings back the first, now at stage 62 instead of 8.
        foreach (int level in All)
        {
            (int guard, int captain, int master) = _courts[(level - 1) % _courts.Length];
            (int id, int stage) = (DungeonConfigTable.Boss + level, StagesALevel * level + 2);
            yield return Enemy<BossEnemyConfig>(id, stage, Kind.Common, hp: 15, attack: 2, scale: 100, guard);
            yield return Enemy<BossEnemyConfig>(id, stage, Kind.Giant, hp: 55, attack: 5, scale: 145, captain);
            yield return Enemy<BossEnemyConfig>(id, stage, Kind.Boss, hp: 260, attack: 11, scale: 110, master);
        }
    }

    // ---- The highway: one truck that pays an idle hour.

    private static int TruckStage(int level) => StagesALevel * level + 6;

    /// <summary>
    /// The coins here and the health in Trucks both go through TruckStage, so reward and difficulty
    /// climb together.
    /// </summary>
    [Ladder]
    public static IEnumerable<GoldStageConfig> HighwayStages() => All.Select(level => new GoldStageConfig
    {
        TypeId = DungeonConfigTable.Money + level,
        NextStageId = Next(DungeonConfigTable.Money, level),
        StageName = $"追击运钞车 第{level}辆",
        EnemyList = $"{Key(DungeonConfigTable.Money + level, Kind.Boss)}",
        Time = 30,
        CoinRewardsValue = Campaign.IdleMinutes(60, TruckStage(level)),
        SceneRsc = "Scenes/Highway",
    });

    [Ladder]
    public static IEnumerable<GoldEnemyConfig> Trucks() => All.Select(level => new GoldEnemyConfig
    {
        TypeId = Key(DungeonConfigTable.Money + level, Kind.Boss),
        EnemyType = 2,
        HP = Campaign.As(TruckStage(level), hp: 280).Hp,
        MoveSpeed = 8000,
        EnemyRescId = Truck,
    });

    // ---- The depot: crowds, and the trader behind them.

    private static readonly (int Small, int Common, int Shooter)[] _gangs =
        [(1201, 1104, 1206), (1312, 1105, 1107), (1202, 1106, 1601), (1311, 1204, 1108)];

    [Ladder]
    public static IEnumerable<SuppliestageConfig> DepotStages() => All.Select(level => new SuppliestageConfig
    {
        TypeId = DungeonConfigTable.Supplies + level,
        NextStageId = Next(DungeonConfigTable.Supplies, level),
        StageName = $"物资仓库 {level}号库",
        EnemyList = Waves(DungeonConfigTable.Supplies + level,
            [(Kind.Small, 7)], [(Kind.Common, 4), (Kind.Shooter, 2)], [(Kind.Small, 5), (Kind.Giant, 1)], [(Kind.Common, 3), (Kind.Boss, 1)]),
        Time = 60,
        CanRewardsValue = $"{20 + 10 * level}",
        SceneRsc = "Scenes/Depot",
    });

    [Ladder]
    public static IEnumerable<SuppliesEnemyConfig> DepotEnemies()
    {
        // The four gangs repeat from level 5 on. The giant borrows the common enemy's look at a
        // larger scale, and the trader is the boss of each level.
        foreach (int level in All)
        {
            (int small, int common, int shooter) = _gangs[(level - 1) % _gangs.Length];
            (int id, int stage) = (DungeonConfigTable.Supplies + level, StagesALevel * level + 22);
            yield return Enemy<SuppliesEnemyConfig>(id, stage, Kind.Small, hp: 7, attack: 1, scale: 75, small);
            yield return Enemy<SuppliesEnemyConfig>(id, stage, Kind.Common, hp: 14, attack: 2, scale: 100, common);
            yield return Enemy<SuppliesEnemyConfig>(id, stage, Kind.Shooter, hp: 11, attack: 3, scale: 100, shooter);
            yield return Enemy<SuppliesEnemyConfig>(id, stage, Kind.Giant, hp: 45, attack: 5, scale: 150, common);
            yield return Enemy<SuppliesEnemyConfig>(id, stage, Kind.Boss, hp: 160, attack: 10, scale: 150, Trader);
        }
    }

    // ---- The graveyard: each life of the king is the boss of a stage.

    private const int Graveyard = DungeonConfigTable.Zombie + 1;

    [Ladder]
    public static IEnumerable<ZombieStageConfig> GraveyardStage() =>
    [
        new()
        {
            TypeId = Graveyard, name = "丧尸之王", EnemyType = 2, Time = 40, EnemyRescId = ZombieKing,
            hpRatio = 25000, atkRatio = 18000, SceneRsc = "Scenes/Graveyard",
        },
    ];

    [Ladder]
    public static IEnumerable<ZombieBossConfig> ZombieLives()
    {
        for (int level = 1; level <= ZombieLevels; level++)
        {
            (string hp, string attack) = Campaign.As(StagesAZombie * level, hp: 250, attack: 15);
            // Whole-number division adds a talent point with every third life: 10 at lives 1 and
            // 2, 11 at life 3, 40 at life 90.
            yield return new ZombieBossConfig
            {
                TypeId = LevelKey.Of(Graveyard, level), level = level, Hp = hp, atk = attack, aspeed = 6000,
                traitPoint = [$"{ItemId.TraitEssence}_20"],
                otherReward = [$"{ItemId.TalentPoint}_{10 + level / 3}", $"{ItemId.GrowthStone}_5"],
            };
        }
    }

    /// <summary>
    /// The hp and attack passed in are base figures that Campaign.As scales to asStage, while
    /// stageId only forms the row's key.
    /// </summary>
    private static T Enemy<T>(int stageId, int asStage, Kind kind, int hp, int attack, int scale, int look) where T : WaveEnemyConfig, new()
    {
        (string health, string blow) = Campaign.As(asStage, hp, attack);
        return new T
        {
            TypeId = Key(stageId, kind),
            EnemyType = kind == Kind.Boss ? 2 : 1,
            HP = health,
            Attack = blow,
            AtkSpeed = kind == Kind.Giant ? 4000 : 6000,
            MoveSpeed = kind switch { Kind.Small => 13000, Kind.Common => 9000, _ => 7500 },
            EnemyRescId = [look],
            Scale = scale,
        };
    }

    /// <summary>
    /// Bars part the waves, commas the groups, and an underscore the key from the count: for stage
    /// id 5, four common enemies and then a boss give 51_4|59_1.
    /// </summary>
    private static string Waves(int stageId, params (Kind Kind, int Count)[][] waves) =>
        string.Join('|', waves.Select(wave => string.Join(',', wave.Select(group => $"{Key(stageId, group.Kind)}_{group.Count}"))));

    /// <summary>
    /// The last level gets 0, as it has no successor. The limit is Levels, so this does not suit
    /// the graveyard's longer ladder.
    /// </summary>
    private static int Next(int dungeon, int level) => level < Levels ? dungeon + level + 1 : 0;

    /// <summary>
    /// Appends the kind as one digit, so kinds must stay within 0 to 9 or the keys of neighbouring
    /// stages collide.
    /// </summary>
    private static int Key(int stageId, Kind kind) => stageId * 10 + (int)kind;

    private enum Kind { Common = 1, Shooter, Giant, Small, Boss = 9 }
}
