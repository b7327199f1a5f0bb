using System.Numerics;

namespace Kestrune.Data;

/// <summary>A level of any dungeon but the raid, read from the table that has it and found sound.</summary>
/// <param name="Time">Seconds.</param>
/// <param name="Reward">How much of the dungeon's item a win pays. The zombie pays by its level instead.</param>
/// <param name="Waves">The id of every enemy, in the order in which they are placed.</param>
public sealed record DungeonStage(string Name, int Time, string Scene, BigInteger Reward, List<List<int>> Waves)
{
    /// <summary>None where a row is missing or cannot be read: nobody could fight it to its end.</summary>
    public static DungeonStage? Find(ConfigTables tables, int stageId)
    {
        if (tables.Get<BossStageConfigTable>().Find(stageId) is { } castle)
            return Of(castle.StageName, castle.Time, castle.SceneRsc, $"{castle.DiamondRewardsValue}",
                ReadWaves(castle.EnemyList, id => IsSound(tables, tables.Get<BossEnemyConfigTable>().Find(id))));
        if (tables.Get<SuppliestageConfigTable>().Find(stageId) is { } depot)
            return Of(depot.StageName, depot.Time, depot.SceneRsc, depot.CanRewardsValue,
                ReadWaves(depot.EnemyList, id => IsSound(tables, tables.Get<SuppliesEnemyConfigTable>().Find(id))));
        if (tables.Get<GoldStageConfigTable>().Find(stageId) is { } chase)
            return Of(chase.StageName, chase.Time, chase.SceneRsc, chase.CoinRewardsValue, ReadTruck(tables, chase.EnemyList));
        return tables.Get<ZombieStageConfigTable>().Find(stageId) is { } grave
            && ZombieLevel.First(tables, grave) != null && HasLook(tables, grave.EnemyRescId)
            ? new DungeonStage(grave.name, grave.Time, grave.SceneRsc ?? "", 0, []) : null;
    }

    private static DungeonStage? Of(string name, int time, string? scene, string? reward, List<List<int>>? waves) =>
        waves != null && BigInteger.TryParse(reward, out BigInteger amount) ? new(name, time, scene ?? "", amount, waves) : null;

    /// <param name="text">"enemy_count,...", waves joined by "|".</param>
    private static List<List<int>>? ReadWaves(string? text, Func<int, bool> isSound)
    {
        List<List<int>> waves = [];
        foreach (string wave in (text ?? "").Split('|'))
        {
            waves.Add([]);
            foreach (string group in wave.Split(','))
            {
                if (PairText.Read(group) is not (var id, > 0 and var count) || !isSound(id)) return null;
                waves[^1].AddRange(Enumerable.Repeat(id, count));
            }
        }
        return waves;
    }

    private static List<List<int>>? ReadTruck(ConfigTables tables, string? text) =>
        int.TryParse(text, out int id) && tables.Get<GoldEnemyConfigTable>().Find(id) is { } truck
        && IsPositive(truck.HP) && HasLook(tables, truck.EnemyRescId) ? [[id]] : null;

    private static bool IsSound(ConfigTables tables, WaveEnemyConfig? enemy) =>
        enemy is { EnemyRescId.Count: > 0 } && IsPositive(enemy.HP) && BigInteger.TryParse(enemy.Attack, out _)
        && enemy.EnemyRescId.All(look => HasLook(tables, look));

    private static bool HasLook(ConfigTables tables, int look) => tables.Get<EnemyConfigTable>().ContainKey(look);

    private static bool IsPositive(string? number) => BigInteger.TryParse(number, out BigInteger value) && value > 0;
}
