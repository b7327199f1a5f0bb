namespace Kestrune.GamePlay;

// What the hero carries for others: for companions and skills, and against enemies and the clock.

/// <summary>Multiplies the companions' damage.</summary>
public sealed class PartnerDmgPercent() : IntAttribute(AttrId.PartnerDmgPercent)
{
    public override string GetDisplayValue() => AsMultiplier(WithBonus);

    protected override void CalculateHero(PlayerEntity p) =>
        intValue = One + p.GetSuppliesSystemOwnedAttr(Id) + p.GetSuppliesSystemEquipdAttr(Id, Worn)
            + p.GetTraitSystemAttr(Id) + p.GetNecklaceSystemTotalAttr(Id)
            + Raised(Math.Max(0, p.GetStarTreasuresSystemEquipdAttr(Id, Worn)), p.GetTraitSystemAttr(Id));

    protected override void OnBonusChange() => GameRules.CalculateAllPartnerAttr();
}

/// <summary>Multiplies the companions' attack speed.</summary>
public sealed class PartnerAtkSpPercent() : PercentAttribute(AttrId.PartnerAtkSpPercent)
{
    protected override void CalculateHero(PlayerEntity p) =>
        intValue = Raised(One, p.GetCommonTalentSystemAttr(Id), p.GetCollectionSystemAttr(Id), p.GetSuppliesSystemEquipdAttr(Id, Worn));

    protected override void OnBonusChange() => GameRules.CalculateAllPartnerAttr();
}

/// <summary>Multiplies the damage of skills and of what they summon.</summary>
public sealed class SkillDmgPercent() : PercentAttribute(AttrId.SkillDmgPercent)
{
    protected override void CalculateHero(PlayerEntity p) =>
        intValue = One + p.GetHeroSystemOwnedAttr(Id) + p.GetPromotionTalentSystemAttr(Id) + p.GetNecklaceSystemTotalAttr(Id)
            + p.GetTraitSystemAttr(Id) + p.GetStarTreasuresSystemEquipdAttr(Id, Worn);

    protected override void CalculateSummons() => intValue = OfHero(Id);
}

/// <summary>Multiplies the time that a skill takes to cool down.</summary>
public sealed class SkillCdPercent() : PercentAttribute(AttrId.SkillCdPercent)
{
    protected override void CalculateHero(PlayerEntity p) =>
        intValue = Raised(One, -p.GetFlyBoxSystemAttr(Id), -p.GetBlessingSystemAttr(Id), -p.GetNecklaceSystemTotalAttr(Id));
}

/// <summary>What enemies lose of their attack.</summary>
public sealed class EnemyAtkPercent() : PercentAttribute(AttrId.EnemyAtkPercent)
{
    protected override void CalculateHero(PlayerEntity p) => intValue = p.GetStarTreasuresSystemEquipdAttr(Id, Worn);
}

/// <summary>What enemies lose of their pace.</summary>
public sealed class EnemyMoveSpPercent() : IntAttribute(AttrId.EnemyMoveSpPercent)
{
    protected override void CalculateHero(PlayerEntity p) => intValue = p.GetSuppliesSystemEquipdAttr(Id, Worn);
}

/// <summary>Seconds on top of every time limit.</summary>
public sealed class BattleTime() : IntAttribute(AttrId.BattleTime)
{
    protected override void CalculateHero(PlayerEntity p) =>
        intValue = p.GetCommonTalentSystemAttr(Id) + p.GetStarTreasuresSystemEquipdAttr(Id, Worn);
}
