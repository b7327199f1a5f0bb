using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// The player in the battle: his hero, his power, and the one place through which the hero's formulas read what the
/// features grant. Each reader answers 0 for what its source does not know.
/// </summary>
public sealed class PlayerEntity : EntityBase
{
    // Attribute, then the kinds of companions it is for; None is for the hero himself.
    private readonly Dictionary<int, Dictionary<PartnerType, long>> suppliesAttrDic = [];
    private readonly Dictionary<int, Dictionary<PartnerType, long>> starTreasuresAttrDic = [];

    public HeroEntity? heroEntity;

    /// <summary>Written only by <see cref="GameRules.CalculateFight"/>.</summary>
    public BigInteger Fight;

    public override void Initialize(Vector2 pos)
    {
        suppliesAttrDic.Clear();
        starTreasuresAttrDic.Clear();
    }

    public override void Simulate() { }
    public override void Visualize() { }
    public override void Deactive() { }

    // ---- What the features grant

    public long GetPlayerBaseAttr(int attrId) => attrId switch
    {
        AttrId.AtkRange => InitConfigTable.Ins.GetIntValue(990003),
        AttrId.MoveSpeed => InitConfigTable.Ins.GetIntValue(990002),
        _ => PlayerMgr.Ins.GetLevelAttrByAttrId(attrId, out _, out _),
    };

    public long GetHeroSystemOwnedAttr(int attrId) => HeroMgr.Ins.GetHeroSystemOwnedAttr(attrId);
    public long GetWeaponSystemTotalAttr(int attrId) => EquipMgr.Ins.GetWeaponSystemTotalAttr(attrId);
    public long GetArmorSystemTotalAttr(int attrId) => EquipMgr.Ins.GetArmorSystemTotalAttr(attrId);
    public long GetNecklaceSystemTotalAttr(int attrId) => NecklaceMgr.Ins.GetAttr(attrId);
    public long GetSkillSystemOwnedAttr(int attrId) => SkillMgr.Ins.Attrs[attrId];
    public long GetPartnerSystemOwnedAttr(int attrId) => CompanionMgr.Ins.Attrs[attrId];
    public long GetSuppliesSystemOwnedAttr(int attrId) => SuppliesMgr.Ins.Attrs[attrId];
    public long GetSuppliesSystemEquipdAttr(int attrId, PartnerType type) => Worn(suppliesAttrDic, attrId, type);
    public long GetCommonTalentSystemAttr(int attrId) => TalentMgr.Ins.CommonAttrs[attrId];
    public long GetPromotionTalentSystemAttr(int attrId) => TalentMgr.Ins.PromotAttrs[attrId];
    public long GetTraitSystemAttr(int attrId) => TraitsMgr.Ins.TraitAttrs[attrId];
    public long GetTraitsynergySystemAttr(int attrId) => TraitsMgr.Ins.SynergyAttrs[attrId];
    public long GetResearchSystemAttr(int attrId) => ResearchMgr.Ins.Attrs[attrId];
    public long GetCollectionSystemAttr(int attrId) => CollectionMgr.Ins.Attrs[attrId];
    public long GetStarTreasuresSystemOwnedAttr(int attrId) => TreasureMgr.Ins.Attrs[attrId];
    public long GetStarTreasuresSystemEquipdAttr(int attrId, PartnerType type) => Worn(starTreasuresAttrDic, attrId, type);
    public long GetBlessingSystemAttr(int attrId) => BenedictionMgr.Ins.Attrs[attrId];
    public long GetAdVipSystemAttr(int attrId) => AdMgr.Ins.Attrs[attrId];
    public long GetFlyBoxSystemAttr(int attrId) => FlyingChestMgr.Ins.Attrs[attrId];

    private static long Worn(Dictionary<int, Dictionary<PartnerType, long>> grants, int attrId, PartnerType type)
    {
        if (!grants.TryGetValue(attrId, out Dictionary<PartnerType, long>? byType)) return 0;
        if (type == PartnerType.None) return byType.GetValueOrDefault(PartnerType.None);
        long sum = 0;
        foreach ((PartnerType key, long value) in byType)
            if (FlagsUtil.HasUnite(key, type)) sum += value;
        return sum;
    }

    // ---- What worn supplies and treasures grant. The skill engine adds it when a buff begins and takes it back at its end.

    public void AddSuppliesSystemEquipdAttr(int attrId, long value, PartnerType type) => Grant(suppliesAttrDic, attrId, value, type);
    public void SubtractSuppliesSystemEquipdAttr(int attrId, long value, PartnerType type) => Grant(suppliesAttrDic, attrId, -value, type);
    public void AddStarTreasuresSystemEquipdAttr(int attrId, long value, PartnerType type) => Grant(starTreasuresAttrDic, attrId, value, type);
    public void SubtractStarTreasuresSystemEquipdAttr(int attrId, long value, PartnerType type) => Grant(starTreasuresAttrDic, attrId, -value, type);

    private void Grant(Dictionary<int, Dictionary<PartnerType, long>> grants, int attrId, long value, PartnerType type)
    {
        if (!grants.TryGetValue(attrId, out Dictionary<PartnerType, long>? byType)) grants[attrId] = byType = [];
        byType[type] = byType.GetValueOrDefault(type) + value;
        heroEntity?.attrComp.CalculateAllAttribute();
        GameRules.CalculateAllPartnerAttr();
        GameRules.CalculateFight(false);
    }

    /// <summary>Empty without a hero or for what is no attribute of his.</summary>
    public string GetPlayerAttrForDisplay(int attrId) => heroEntity?.attrComp.GetAttributeById(attrId)?.GetDisplayValue() ?? "";
}
