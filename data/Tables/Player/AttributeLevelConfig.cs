using MessagePack;

namespace Kestrune.Data;

/// <summary>What a level of the eight attributes bought with coins is worth, and the price of the next. Only the server reads it.</summary>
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
    /// <summary>What an attribute is worth at a level, and the price of the next one; none for a key or level that is not sold.</summary>
    public (int Value, string NextCost)? GetStep(string attrKey, int level)
    {
        if (!_configDic.TryGetValue(level, out var row)) return null;

        return attrKey switch
        {
            "attack" => (row.attack, row.attactCost),
            "hp" => (row.hp, row.hpCost),
            "restoreHp" => (row.restoreHp, row.restoreHPCost),
            "critDmgPercent" => (row.critDmgPercent, row.critDamageCost),
            "atkSpeed" => (row.atkSpeed, row.atkSpeedCost),
            "critRate" => (row.critRate, row.critRateCost),
            "doubleHitRate" => (row.doubleHitRate, row.doubleHitRateCost),
            "tripleHitRate" => (row.tripleHitRate, row.tripleHitRateCost),
            _ => null,
        };
    }
}
