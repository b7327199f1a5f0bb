/*
 * Looks for the boss once, then follows the distance between him and its creator. Within 3 it is
 * shown above him, gains strength and strikes when ready; beyond that it is hidden and keeps its
 * place. Its strength and the part of a second already counted are kept while it is hidden, not
 * started again.
 */
using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>
/// Hangs over the boss while he is near its creator, and strikes harder with every second. Without a boss it ends at once.
/// </summary>
public sealed class AiComp_LightningCloud : SummonBehaviour
{
    private const float FlyOffset = 2, AtkRadius = 3;
    private const int FirstPercent = 20, PercentEachSecond = 5, FullPercent = 100;

    private Combat? _boss;
    private int _curAtk = FirstPercent;
    private float timer;

    public override void Initialize()
    {
        _boss = UnitManager.GetAllEnemies(true).Find(enemy => enemy.IsBoss);
        if (_boss == null) Entity.DeActive();
    }

    public override void Simulate(float timeScale)
    {
        bool isNear = Creator.GetRangeToUnit(_boss!) <= AtkRadius;
        if (isNear) Position = _boss!.GetPosition() + new Vector2(0, FlyOffset);
        // Switched only when it changes, not at each step.
        if (isNear != Entity.GetModelActive()) Entity.ShowModel(isNear);
        if (!isNear) return;

        timer += Time.FixedDeltaTime * timeScale;
        // Grows from 20 percent by 5 a second and reaches 100 after 16 seconds in range.
        if (timer >= 1) (timer, _curAtk) = (0, Math.Min(_curAtk + PercentEachSecond, FullPercent));
        if (Entity.CanAttack && _boss!.IsAlive()) Attack();
    }

    public override void Attack()
    {
        Entity.CanAttack = false;
        BattleSound.Play(SoundId.Thunder);
        Show(AiComp_ThunderEjector.StrikeEffect, _boss!.GetPosition());
        // Multiplied before the division because whole numbers lose their remainder: an attack of
        // 7 at 20 percent gives 140 / 100 = 1, while 20 / 100 alone would be 0.
        SkillDamage.Deal(Entity, _boss, Entity.GetAttack() * _curAtk / FullPercent);
    }
}
