using MessagePack;

namespace Kestrune.Data;

/// <summary>Constants that code reads by id.</summary>
[MessagePackObject(true)]
public sealed class InitConfig : IConfig
{
    public int TypeId;
    public string? FunctionID;  // what the constant is for
    public string Value;        // a whole number or a list, as the reader of the id expects

    public int GetKey() => TypeId;
}

public sealed class InitConfigTable : BaseConfigTable<InitConfigTable, InitConfig>
{
    public int GetInitHero() => GetIntValue(2);
    public int GetExpStoneId() => GetIntValue(5);
    public int GetGrowupStoneId() => GetIntValue(6);
    public int GetNecklaceResId() => GetIntValue(8);
    public int GetTalentSPId() => GetIntValue(11);
    public int GetTalentPPId() => GetIntValue(12);
    public int GetTraitResId() => GetIntValue(15);
    public int GetTraitRefreshCost() => GetIntValue(16);
    public int GetTraitLockCost() => GetIntValue(17);
    public int GetTraitCost(int locks) => GetTraitRefreshCost() + GetTraitLockCost() * locks;
    public int GetTalentSPResetDiamond() => GetIntValue(26);
    public int GetTalentPPResetDiamond() => GetIntValue(27);
    public int GetFirstPayHero() => GetIntValue(102601);
    public int GetNecklaceCapacity() => GetIntValue(103501);
    public int GetPickaxeCapacity() => GetIntValue(103602);

    public DailyReset DailyReset => ContainKey(990001) ? DailyReset.Parse(_configDic[990001].Value) : default;

    /// <summary>The constant as a whole number, 0 when there is none.</summary>
    public int GetIntValue(int id) => ContainKey(id) ? MathUtil.ParseInt(_configDic[id].Value) : 0;

    /// <summary>The constant as a list, empty when there is none.</summary>
    public List<int> GetListValue(int id, char splitChar) =>
        _configDic.GetValueOrDefault(id)?.Value is { } value ? MathUtil.ParseToIntList(value, splitChar) : [];

    /// <summary>What a base attribute waits for: another one, which has to reach a level. None for those open from the start.</summary>
    public (string AttrKey, int Level)? GetAttrUnlock(string attrKey)
    {
        int id = attrKey switch { "doubleHitRate" => 24, "tripleHitRate" => 25, _ => 0 };
        if (!ContainKey(id)) return null;

        var parts = _configDic[id].Value.Split('_');
        return (parts[0], MathUtil.ParseInt(parts[1]));
    }
}
