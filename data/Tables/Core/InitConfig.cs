using MessagePack;

namespace Kestrune.Data;

/// <summary>Constants that code reads by their <see cref="ConstantId"/>.</summary>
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
    public int GetInitHero() => GetIntValue(ConstantId.FirstHero);
    public int GetExpStoneId() => GetIntValue(ConstantId.ExpStone);
    public int GetGrowupStoneId() => GetIntValue(ConstantId.GrowthStone);
    public int GetNecklaceResId() => GetIntValue(ConstantId.NecklacePowder);
    public int GetTalentSPId() => GetIntValue(ConstantId.TalentPoint);
    public int GetTalentPPId() => GetIntValue(ConstantId.PromotionPoint);
    public int GetTraitResId() => GetIntValue(ConstantId.TraitEssence);
    public int GetTraitRefreshCost() => GetIntValue(ConstantId.TraitRollPrice);
    public int GetTraitLockCost() => GetIntValue(ConstantId.TraitLockPrice);
    public int GetTraitCost(int locks) => GetTraitRefreshCost() + GetTraitLockCost() * locks;
    public int GetTalentSPResetDiamond() => GetIntValue(ConstantId.TalentResetPrice);
    public int GetTalentPPResetDiamond() => GetIntValue(ConstantId.PromotionResetPrice);
    public int GetFirstPayHero() => GetIntValue(ConstantId.FirstPayHero);
    public int GetNecklaceCapacity() => GetIntValue(ConstantId.NecklaceCapacity);
    public int GetPickaxeCapacity() => GetIntValue(ConstantId.PickaxeCapacity);

    public DailyReset DailyReset => Find(ConstantId.DailyReset) is { } row ? DailyReset.Parse(row.Value) : default;

    /// <summary>The constant as a whole number, 0 when there is none.</summary>
    public int GetIntValue(int id) => Find(id) is { } row ? MathUtil.ParseInt(row.Value) : 0;

    /// <summary>The constant as it is written, empty when there is none.</summary>
    public string GetText(int id) => Find(id)?.Value ?? "";

    /// <summary>The constant as a list, empty when there is none.</summary>
    public List<int> GetListValue(int id, char splitChar) =>
        Find(id)?.Value is { } value ? MathUtil.ParseToIntList(value, splitChar) : [];

    /// <summary>The level of another base attribute that this one waits for. None for those open from the start.</summary>
    public (string AttrKey, int Level)? GetAttrUnlock(string attrKey)
    {
        int id = attrKey switch
        {
            "doubleHitRate" => ConstantId.DoubleHitUnlock,
            "tripleHitRate" => ConstantId.TripleHitUnlock,
            _ => 0,
        };
        return GetText(id).Split('_') is [var other, var level] ? (other, MathUtil.ParseInt(level)) : null;
    }
}
