/*
 * Turns the events that features raise when their grants change into a fresh computation of the
 * hero's attributes. HearGrants, called from AddEvent, ties one parameterless handler to each
 * event, and the shared _subscriptions let go of them in RemoveEvent. Nearly every handler only
 * picks the attribute ids and leaves the work to Recompute, which goes from the hero to the
 * partners to the fight value. The handler for skill cooldown alone bypasses it and asks the
 * hero's attribute component directly.
 */
namespace Kestrune.Client;

// Which of the hero's attributes are computed anew when a feature grants something else.
public sealed partial class MainStage
{
    /// <summary>
    /// Recompute takes this array as its span and computes the three ids in this order. It must not
    /// become empty, because an empty span means all attributes there.
    /// </summary>
    private static readonly int[] _body = [AttrId.Attack, AttrId.Hp, AttrId.RestoreHp];

    /// <summary>
    /// EventController calls a listener only if its parameters fit the trigger, so these events
    /// must be triggered without arguments.
    /// </summary>
    private void HearGrants()
    {
        _subscriptions.Listen(EventID.HERO_ATTR_CHANGE, OnHeroAttrChanged);
        _subscriptions.Listen(EventID.EQUIP_ATTR_CHANGE, OnEquipAttrChanged);
        _subscriptions.Listen(EventID.NECKLACE_ATTR_CHANGE, OnNecklaceTotalAttrChanged);
        _subscriptions.Listen(EventID.SKILL_ATTR_CHANGE, OnSkillOwnedAttrChanged);
        _subscriptions.Listen(EventID.COMPANION_ATTR_CHANGE, OnPartnerOwnedAttrChanged);
        _subscriptions.Listen(EventID.SUPPLIES_ATTR_CHANGE, OnSuppliesOwnedAttrChanged);
        _subscriptions.Listen(EventID.TALENT_COMMON_ATTR_CHANGE, OnCommonTalentAttrChanged);
        _subscriptions.Listen(EventID.TALENT_PROMOT_ATTR_CHANGE, OnPromotionTalentAttrChanged);
        _subscriptions.Listen(EventID.TRAITS_ATTR_CHANGE, OnTraitAttrChanged);
        _subscriptions.Listen(EventID.SYNERGY_ATTR_CHANGE, OnTraitsynergyAttrChanged);
        _subscriptions.Listen(EventID.RESEARCH_ATTR_CHANGE, OnResearchAttrChanged);
        _subscriptions.Listen(EventID.COLLECTION_ATTR_CHANGE, OnCollectionAttrChanged);
        _subscriptions.Listen(EventID.TREASURE_ATTR_CHANGE, OnStarTreasuresOwnedAttrChanged);
        _subscriptions.Listen(EventID.BENEDICTION_ATTR_CHANGE, OnBlessingAttrChanged);
        _subscriptions.Listen(EventID.AD_ATTR_CHANGE, OnAdVipAttrChanged);
        _subscriptions.Listen(EventID.FLYING_ATTR_CHANGE, OnFlyBoxAttrChanged);
    }

    private static void OnHeroAttrChanged() => Recompute();
    private static void OnEquipAttrChanged() => Recompute(_body);
    private static void OnNecklaceTotalAttrChanged() => Recompute();
    private static void OnSkillOwnedAttrChanged() => Recompute(AttrId.Attack);
    private static void OnPartnerOwnedAttrChanged() => Recompute(AttrId.Attack);
    private static void OnSuppliesOwnedAttrChanged() => Recompute(_body);
    private static void OnCommonTalentAttrChanged() => Recompute();
    private static void OnPromotionTalentAttrChanged() => Recompute();
    private static void OnTraitAttrChanged() => Recompute();
    private static void OnTraitsynergyAttrChanged() => Recompute();
    private static void OnResearchAttrChanged() => Recompute();
    private static void OnCollectionAttrChanged() => Recompute();
    private static void OnStarTreasuresOwnedAttrChanged() => Recompute(_body);
    /// <summary>
    /// The three ids share one pass: partners and fight value follow once, after the last id.
    /// </summary>
    private static void OnBlessingAttrChanged() => Recompute(AttrId.Attack, AttrId.CoinAddPercent, AttrId.SkillCdPercent);
    private static void OnAdVipAttrChanged() => Recompute(_body);

    /// <summary>Only skills cool down faster: neither companions nor power change.</summary>
    private static void OnFlyBoxAttrChanged() => Hero?.attrComp.CalculateAttributeById(AttrId.SkillCdPercent);

    /// <summary>Computes these attributes, all when none is named, and what follows from them.</summary>
    private static void Recompute(params ReadOnlySpan<int> attributes)
    {
        // Without a hero the grant is dropped here, and nothing is kept for later.
        if (Hero is not { } hero) return;
        if (attributes.IsEmpty) hero.attrComp.CalculateAllAttribute();
        foreach (int id in attributes) hero.attrComp.CalculateAttributeById(id);
        // Runs after the hero's loop, so that partners and fight value build on the new numbers.
        GameRules.CalculateAllPartnerAttr();
        GameRules.CalculateFight(false);
    }
}
