/*
 * Gathers what the player's features grant and hands it to the attribute formulas. Most readers
 * ask a feature's manager anew on every call, so nothing of theirs is stored here. Only the grants
 * of worn supplies and treasures live in this object, where buffs add them and take them back.
 * GetAllSystemAttr adds up all features for the hero, while GetRewardBonus passes a smaller choice
 * of the same readers to RewardBonus, which decides which of them count. It takes no steps and
 * draws nothing in the battle itself.
 */
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// The player in the battle: his hero, his power, and the one place through which the hero's formulas read what the
/// features grant. Each reader answers 0 for what its source does not know.
/// </summary>
public sealed class PlayerEntity : EntityBase
{
    /// <summary>
    /// Kept apart so that setting a grant of supplies cannot overwrite one of treasures for the
    /// same attribute and kind.
    /// </summary>
    private readonly WornGrants suppliesAttrDic = new(), starTreasuresAttrDic = new();

    /// <summary>
    /// May be null, so whoever reads it has to check first, as GetPlayerAttrForDisplay does.
    /// </summary>
    public HeroEntity? heroEntity;

    /// <summary>Written only by <see cref="GameRules.CalculateFight"/>.</summary>
    public BigInteger Fight;

    /// <summary>
    /// Drops worn grants left from before, which would otherwise be counted again once their buffs
    /// begin anew. The hero and Fight stay as they are, and the position is not used.
    /// </summary>
    public override void Initialize(Vector2 pos)
    {
        suppliesAttrDic.Clear();
        starTreasuresAttrDic.Clear();
    }

    /// <summary>
    /// The hero is a unit of his own in UnitManager, which steps, draws and ends him, so these
    /// three have nothing to do.
    /// </summary>
    public override void Simulate() { }
    public override void Visualize() { }
    public override void Deactive() { }

    // ---- What the features grant

    public long GetPlayerBaseAttr(int attrId) => attrId switch
    {
        AttrId.AtkRange => InitConfigTable.Ins.GetIntValue(ConstantId.HeroReach),
        AttrId.MoveSpeed => InitConfigTable.Ins.GetIntValue(ConstantId.HeroMoveSpeed),
        _ => PlayerMgr.Ins.GetLevelAttrByAttrId(attrId, out _, out _),
    };

    /// <summary>
    /// A reader added to this group changes the hero's total only when GetAllSystemAttr adds it
    /// too, and a reward only when GetRewardBonus maps a source to it. GetPlayerBaseAttr is left
    /// out of both.
    /// </summary>
    public long GetHeroSystemOwnedAttr(int attrId) => HeroMgr.Ins.GetHeroSystemOwnedAttr(attrId);
    public long GetWeaponSystemTotalAttr(int attrId) => EquipMgr.Ins.GetWeaponSystemTotalAttr(attrId);
    public long GetArmorSystemTotalAttr(int attrId) => EquipMgr.Ins.GetArmorSystemTotalAttr(attrId);
    public long GetNecklaceSystemTotalAttr(int attrId) => NecklaceMgr.Ins.GetAttr(attrId);
    public long GetSkillSystemOwnedAttr(int attrId) => SkillMgr.Ins.Attrs[attrId];
    public long GetPartnerSystemOwnedAttr(int attrId) => CompanionMgr.Ins.Attrs[attrId];
    public long GetSuppliesSystemOwnedAttr(int attrId) => SuppliesMgr.Ins.Attrs[attrId];
    /// <summary>
    /// The hero's total asks with PartnerType.None, and PartnerAttributes asks with the companion's
    /// own kind, so the type decides whose grant is read.
    /// </summary>
    public long GetSuppliesSystemEquipdAttr(int attrId, PartnerType type) => suppliesAttrDic.For(attrId, type);
    public long GetCommonTalentSystemAttr(int attrId) => TalentMgr.Ins.CommonAttrs[attrId];
    public long GetPromotionTalentSystemAttr(int attrId) => TalentMgr.Ins.PromotAttrs[attrId];
    public long GetTraitSystemAttr(int attrId) => TraitsMgr.Ins.TraitAttrs[attrId];
    public long GetTraitsynergySystemAttr(int attrId) => TraitsMgr.Ins.SynergyAttrs[attrId];
    public long GetResearchSystemAttr(int attrId) => ResearchMgr.Ins.Attrs[attrId];
    public long GetCollectionSystemAttr(int attrId) => CollectionMgr.Ins.Attrs[attrId];
    public long GetStarTreasuresSystemOwnedAttr(int attrId) => TreasureMgr.Ins.Attrs[attrId];
    public long GetStarTreasuresSystemEquipdAttr(int attrId, PartnerType type) => starTreasuresAttrDic.For(attrId, type);
    public long GetBlessingSystemAttr(int attrId) => BenedictionMgr.Ins.Attrs[attrId];
    public long GetAdVipSystemAttr(int attrId) => AdMgr.Ins.Attrs[attrId];
    public long GetFlyBoxSystemAttr(int attrId) => FlyingChestMgr.Ins.Attrs[attrId];

    /// <summary>All that the features grant the hero, simply added up.</summary>
    public long GetAllSystemAttr(int id) =>
        GetHeroSystemOwnedAttr(id) + GetWeaponSystemTotalAttr(id) + GetArmorSystemTotalAttr(id) + GetNecklaceSystemTotalAttr(id)
        + GetSkillSystemOwnedAttr(id) + GetPartnerSystemOwnedAttr(id)
        + GetSuppliesSystemOwnedAttr(id) + GetSuppliesSystemEquipdAttr(id, PartnerType.None)
        + GetStarTreasuresSystemOwnedAttr(id) + GetStarTreasuresSystemEquipdAttr(id, PartnerType.None)
        + GetCommonTalentSystemAttr(id) + GetPromotionTalentSystemAttr(id) + GetTraitSystemAttr(id) + GetTraitsynergySystemAttr(id)
        + GetResearchSystemAttr(id) + GetCollectionSystemAttr(id)
        + GetBlessingSystemAttr(id) + GetAdVipSystemAttr(id) + GetFlyBoxSystemAttr(id);

    /// <summary>An attribute that changes what the player gets, as the server computes it.</summary>
    public long GetRewardBonus(int id) => RewardBonus.Of(id, source => source switch
    {
        AttrSource.Heroes => GetHeroSystemOwnedAttr(id),
        AttrSource.Necklace => GetNecklaceSystemTotalAttr(id),
        AttrSource.CommonTalents => GetCommonTalentSystemAttr(id),
        AttrSource.PromotionTalents => GetPromotionTalentSystemAttr(id),
        AttrSource.Traits => GetTraitSystemAttr(id),
        AttrSource.Blessings => GetBlessingSystemAttr(id),
        AttrSource.Research => GetResearchSystemAttr(id),
        _ => 0,
    }) ?? 0;

    // ---- What worn supplies and treasures grant. The skill engine adds it when a buff begins and takes it back at its end.

    public void AddSuppliesSystemEquipdAttr(int attrId, long value, PartnerType type) =>
        suppliesAttrDic.Add(attrId, value, type);

    /// <summary>
    /// Takes a grant back by adding its negative, so id, value and type must be the ones it was
    /// added with. A different value would leave a remainder behind: 500 added and 300 taken back
    /// leaves 200.
    /// </summary>
    public void SubtractSuppliesSystemEquipdAttr(int attrId, long value, PartnerType type) =>
        suppliesAttrDic.Add(attrId, -value, type);

    /// <summary>
    /// Unlike the add, this replaces what stands for the attribute and type, including the shares
    /// of other buffs that were added to it.
    /// </summary>
    public void SetSuppliesSystemEquipdAttr(int attrId, long value, PartnerType type) =>
        suppliesAttrDic.Set(attrId, value, type);

    public void AddStarTreasuresSystemEquipdAttr(int attrId, long value, PartnerType type) =>
        starTreasuresAttrDic.Add(attrId, value, type);

    /// <summary>
    /// The same bargain as for supplies: only an equal id, value and type undo the add.
    /// </summary>
    public void SubtractStarTreasuresSystemEquipdAttr(int attrId, long value, PartnerType type) =>
        starTreasuresAttrDic.Add(attrId, -value, type);

    /// <summary>
    /// Replaces instead of adding, so repeating it with the same value changes nothing.
    /// </summary>
    public void SetStarTreasuresSystemEquipdAttr(int attrId, long value, PartnerType type) =>
        starTreasuresAttrDic.Set(attrId, value, type);

    /// <summary>Empty without a hero or for what is no attribute of his.</summary>
    public string GetPlayerAttrForDisplay(int attrId) => heroEntity?.attrComp.GetAttributeById(attrId)?.GetDisplayValue() ?? "";
}
