namespace Kestrune.GamePlay;

/// <summary>A factor on what the player gets. The server pays by it, so its formula stands in <see cref="RewardBonus"/>.</summary>
public abstract class RewardAttribute(int id) : PercentAttribute(id)
{
    protected override void CalculateHero(PlayerEntity p) => intValue = p.GetRewardBonus(Id);
}

public sealed class CoinAddPercent() : RewardAttribute(AttrId.CoinAddPercent);

public sealed class IdleRewardPercent() : RewardAttribute(AttrId.IdleRewardPercent);

public sealed class HoeAddSpPercent() : RewardAttribute(AttrId.HoeAddSpPercent);

public sealed class OrePileSpPercent() : RewardAttribute(AttrId.OrePileSpPercent);

public sealed class OreAddPercent() : RewardAttribute(AttrId.OreAddPercent);

/// <summary>Multiplies the heroes' experience.</summary>
public sealed class HeroExpPercent() : HeroFactor(AttrId.HeroExpPercent)
{
    protected override void CalculateHero(PlayerEntity p) => intValue = p.GetRewardBonus(Id);
}

/// <summary>How many pickaxes grow back.</summary>
public sealed class HoeMaxAdd() : IntAttribute(AttrId.HoeMaxAdd)
{
    protected override void CalculateHero(PlayerEntity p) => intValue = InitConfigTable.Ins.GetPickaxeCapacity() + p.GetRewardBonus(Id);
}
