/*
 * Sets new cool-down times on the worn skills that its type chooses, when it is switched on. It
 * keeps no record of what it took off, so there is nothing to undo when the buff ends.
 */
namespace Kestrune.Skill.SkillSystem;

public enum CoolingUpgradeType { AllSkill, RandomSkill, MaxSkill }

/// <summary>Shortens running cool-downs, once each time it is switched on.</summary>
public sealed class CoolingUpgradeModifier() : BaseModifier(ModifierType.CoolingUpgrade)
{
    /// <summary>By a part of what is left instead of by seconds.</summary>
    public bool IsPercent { get; set; }

    public CoolingUpgradeType CoolingType { get; set; }
    public ValueSource CoolingNum { get; set; } = ValueSource.Zero;

    public override void InForceModifier()
    {
        if (Owner.skillComp?.GetEquipSkills() is not { Count: > 0 } skills) return;
        // The list is not empty here, which both the random pick and Aggregate need. On equal
        // times the later skill counts as the longest.
        IEnumerable<SkillEntity> chosen = CoolingType switch
        {
            CoolingUpgradeType.RandomSkill => [GetSkillTarget.AnyOf(skills)!],
            CoolingUpgradeType.MaxSkill =>
                [skills.Aggregate((longest, next) => next.CoolingTime >= longest.CoolingTime ? next : longest)],
            _ => skills,
        };
        // 5000 gives 0.5: with 8 seconds left, 4 remain as a part, or 7.5 as seconds.
        float less = CoolingNum.GetFloat(Creator);
        foreach (SkillEntity skill in chosen)
            skill.SetCoolingTime(IsPercent ? (1 - less) * skill.CoolingTime : skill.CoolingTime - less);
    }
}
