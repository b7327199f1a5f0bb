using System.Numerics;

namespace Kestrune.Data;

/// <summary>One life of the zombie king. Past the last row each grows out of the one before.</summary>
/// <param name="Row">Its own, or the last one.</param>
public sealed record ZombieLevel(int Number, ZombieBossConfig Row, BigInteger Hp, BigInteger Attack)
{
    /// <summary>None without a sound first row.</summary>
    public static ZombieLevel? First(ConfigTables tables, ZombieStageConfig stage) => FromRow(tables, stage, 1);

    /// <summary>The level on which this much damage, counted from this one's full health, ends.</summary>
    /// <param name="health">What the zombie has left then.</param>
    public ZombieLevel After(BigInteger damage, ConfigTables tables, ZombieStageConfig stage, out BigInteger health)
    {
        ZombieLevel level = this;
        while (damage >= level.Hp)
        {
            damage -= level.Hp;
            if (level.Next(tables, stage) is { } next) level = next;
            // Rows that let it dwindle to nothing must not hang the game: it rises as it last was.
            else damage = 0;
        }
        health = level.Hp - damage;
        return level;
    }

    private ZombieLevel? Next(ConfigTables tables, ZombieStageConfig stage)
    {
        if (Number < tables.Get<ZombieBossConfigTable>().GetConfigItemCount()) return FromRow(tables, stage, Number + 1);
        BigInteger hp = Hp.Times(stage.hpRatio);
        return hp < 1 ? null : new ZombieLevel(Number + 1, Row, hp, Attack.Times(stage.atkRatio));
    }

    private static ZombieLevel? FromRow(ConfigTables tables, ZombieStageConfig stage, int number) =>
        tables.Get<ZombieBossConfigTable>().Find(LevelKey.Of(stage.TypeId, number)) is { } row
        && BigInteger.TryParse(row.Hp, out BigInteger hp) && hp > 0 && BigInteger.TryParse(row.atk, out BigInteger attack)
            ? new ZombieLevel(number, row, hp, attack)
            : null;
}
