namespace Kestrune.GamePlay;

/// <summary>Runs after the truck, strikes it from any distance, and casts every skill as soon as it is ready.</summary>
public sealed class GoldHeroAI(HeroEntity hero) : AIComponent(AITypes.Hero)
{
    public override void Simulate()
    {
        if (!hero.IsAlive() || hero.attackComp is not { } attack) return;
        hero.moveComp?.MoveOffset(GameModeBase.Endless);
        if (!attack.isAttacking) attack.StartAttackTarget(UnitManager.GetCloserEnemy(hero));

        if (hero.skillComp is not { } skills || !skills.IsAuto()) return;
        IReadOnlyList<SkillEntity> equipped = skills.GetEquipSkills();
        for (int i = 0; i < equipped.Count; i++)
            if (equipped[i].IsCanDeploy()) skills.DeploySkill(equipped[i]);
    }
}
