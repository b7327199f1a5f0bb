using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Lets the unit jump ahead each time it is switched on.</summary>
public sealed class EntityFlashModifier() : BaseModifier(ModifierType.EntityFlash)
{
    public float FlashDis { get; set; }

    public override void InForceModifier() => Owner.SetPosition(Owner.GetPosition() + new Vector2(FlashDis, 0));
}
