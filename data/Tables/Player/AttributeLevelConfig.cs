using MessagePack;

namespace Kestrune.Data;

/// <summary>What a level of the eight attributes is worth, and the coins for the next. Only the server reads it.</summary>
[MessagePackObject(true)]
public sealed class AttributeLevelConfig : IConfig
{
    public int TypeId;         // level
    public int attack;
    public string attactCost;  // coins for the next level, or "MAX"
    public int atkMaxLevel;
    public int hp;
    public string hpCost;
    public int hpMaxLevel;
    public int restoreHp;
    public string restoreHPCost;
    public int restoreHPMaxLevel;
    public int critDmgPercent;
    public string critDamageCost;
    public int critDamageMaxLevel;
    public int atkSpeed;
    public string atkSpeedCost;
    public int atkSpeedMaxLevel;
    public int critRate;
    public string critRateCost;
    public int critRateMaxLevel;
    public int doubleHitRate;
    public string doubleHitRateCost;
    public int doubleHitRateMaxLevel;
    public int tripleHitRate;
    public string tripleHitRateCost;
    public int tripleHitRateMaxLevel;

    public int GetKey() => TypeId;
}

public sealed class AttributeLevelConfigTable : BaseConfigTable<AttributeLevelConfigTable, AttributeLevelConfig>
{
    /// <summary>In the place of a price at the highest level.</summary>
    public const string NoNextLevel = "MAX";

    /// <summary>An attribute's share of a row. None for a key that is not sold; a level past the table counts as its top.</summary>
    public (int Value, string NextCost, int MaxLevel)? GetStep(string attrKey, int level)
    {
        var row = FindOrLast(level);
        return attrKey switch
        {
            "attack" => (row.attack, row.attactCost, row.atkMaxLevel),
            "hp" => (row.hp, row.hpCost, row.hpMaxLevel),
            "restoreHp" => (row.restoreHp, row.restoreHPCost, row.restoreHPMaxLevel),
            "critDmgPercent" => (row.critDmgPercent, row.critDamageCost, row.critDamageMaxLevel),
            "atkSpeed" => (row.atkSpeed, row.atkSpeedCost, row.atkSpeedMaxLevel),
            "critRate" => (row.critRate, row.critRateCost, row.critRateMaxLevel),
            "doubleHitRate" => (row.doubleHitRate, row.doubleHitRateCost, row.doubleHitRateMaxLevel),
            "tripleHitRate" => (row.tripleHitRate, row.tripleHitRateCost, row.tripleHitRateMaxLevel),
            _ => null,
        };
    }
}
