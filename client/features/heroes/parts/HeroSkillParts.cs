/*
 * Fills the skill panel from the hero's config row and lays the lock over it while his level is
 * below the one required.
 */
namespace Kestrune.Client;

/// <summary>A hero's own skill, locked until he has the level for it.</summary>
public sealed class HeroSkillParts : UIParts
{
    public IconImage SkillIcon = null!;
    public Text SkillName = null!, SkillDesc = null!, SkillLockLevel = null!;
    public GameObject SkillLockBg = null!;

    public void Show(int heroId)
    {
        // A hero without a config row leaves the panel as it was, with the former hero's skill if
        // there was one.
        if (HeroListConfigTable.Ins.GetConfigItemById(heroId) is not { } hero) return;
        SkillIcon.SetIconKey(hero.SkillIcon);
        SkillName.Content = hero.skillName;
        SkillDesc.Content = hero.skillDesrcription;
        SkillLockLevel.Content = $"LV{hero.skillUnlockLevel}";
        // Reaching the level is enough: with 20 required, 19 is locked and 20 is open.
        SkillLockBg.SetActive(HeroMgr.Ins.GetHeroLevel(heroId) < hero.skillUnlockLevel);
    }
}
