namespace Kestrune.GamePlay;

/// <summary>What worn items of one kind grant, by attribute and by whom it is for: <see cref="PartnerType.None"/> is the hero.</summary>
internal sealed class WornGrants
{
    private readonly Dictionary<int, Dictionary<PartnerType, long>> _byAttribute = [];

    /// <summary>A companion gets everything that was granted to any of its kinds.</summary>
    public long For(int attrId, PartnerType who)
    {
        if (!_byAttribute.TryGetValue(attrId, out Dictionary<PartnerType, long>? grants)) return 0;
        if (who == PartnerType.None) return grants.GetValueOrDefault(who);
        long sum = 0;
        foreach ((PartnerType kinds, long value) in grants)
            if (FlagsUtil.HasUnite(kinds, who)) sum += value;
        return sum;
    }

    public void Add(int attrId, long value, PartnerType kinds) => Set(attrId, Of(attrId).GetValueOrDefault(kinds) + value, kinds);

    /// <summary>The whole party feels it at once.</summary>
    public void Set(int attrId, long value, PartnerType kinds)
    {
        Of(attrId)[kinds] = value;
        GameRules.player?.heroEntity?.attrComp.CalculateAllAttribute();
        GameRules.CalculateAllPartnerAttr();
        GameRules.CalculateFight(false);
    }

    public void Clear() => _byAttribute.Clear();

    private Dictionary<PartnerType, long> Of(int attrId)
    {
        if (!_byAttribute.TryGetValue(attrId, out Dictionary<PartnerType, long>? grants)) _byAttribute[attrId] = grants = [];
        return grants;
    }
}
