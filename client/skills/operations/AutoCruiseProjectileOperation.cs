/*
 * Loads a homing shot at the owner's shooting position and launches it with the numbers from the
 * document, handed on as ranges.
 */
namespace Kestrune.Skill.SkillSystem;

/// <summary>One homing shot. The members are those of <see cref="AutoCruiseProjectileEntity.FireProjectile"/>.</summary>
public sealed class AutoCruiseProjectileOperation() : ProjectileOperation(OperationType.AutoCruiseProjectile)
{
    public SkillVector StartAngle { get; set; }
    public SkillVector FlyTime { get; set; }
    public SkillVector StartSpeed { get; set; }
    public SkillVector FollowOffset { get; set; }
    public SkillVector LockSpeed { get; set; }
    public SkillVector AngleSpeed { get; set; }
    public bool RepCruise { get; set; }

    /// <summary>
    /// The order here differs from that of the properties, with AngleSpeed first. The six ranges
    /// share one type, so the compiler would not notice a swap.
    /// </summary>
    public override void HandleEvent(SkillSender sender) => Load<AutoCruiseProjectileEntity>(sender, sender.Owner.GetShootPos())
        .FireProjectile(AngleSpeed, StartAngle, FlyTime, StartSpeed, FollowOffset, LockSpeed, RepCruise);
}
