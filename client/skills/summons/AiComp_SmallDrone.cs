using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>
/// Hovers beside its creator and casts while an enemy lives. Two buffs that the creator has at its birth improve it.
/// </summary>
public sealed class AiComp_SmallDrone : SummonBehaviour
{
    private const int SecondDroneBuff = 5000201, OtherLookBuff = 6000301;
    private const string OtherLook = "Effect/Prefab/Passive Skills/FX_Skill_71001_attack";
    private static readonly Vector2 _initPos1 = new(-0.5f, 0.7f), _initPos2 = new(-0.5f, 1.1f);

    /// <summary>The second drone. It has no behaviour of its own.</summary>
    public SummonsEntity? ExEntity { get; private set; }

    public override void Initialize()
    {
        if (Creator.modifierComp is not { } buffs) return;
        if (buffs.ContainsModifier(OtherLookBuff))
        {
            Entity.SetModelName(OtherLook);
            Entity.ChangeModel();
        }
        if (buffs.ContainsModifier(SecondDroneBuff)) CallSecond();
    }

    private void CallSecond()
    {
        ExEntity = UnitManager.CreateSummon(Entity.GetModelName()!, Creator.GetPosition() + _initPos2);
        ExEntity.SetData(Creator, Entity.Skills, Entity.GetAttack(), Entity.AtkSpeed, Entity.Duration, Entity.MoveSpeed, null);
    }

    public override void Simulate(float timeScale)
    {
        if (Escort(Entity, _initPos1)) Attack();
        if (ExEntity == null) return;
        // Clearing the battlefield takes the second drone even where it spares the first.
        if (ExEntity.isDestroy) CallSecond();
        if (Escort(ExEntity, _initPos2)) ExAttack();
    }

    private void ExAttack() => CastSkills(ExEntity!);

    /// <summary>Nothing else would take the second drone away: it would hang where it was left.</summary>
    public override void DeActive()
    {
        ExEntity?.RepEntity();
        base.DeActive();
    }

    /// <summary>Keeps a drone in its place, and answers whether it should attack now.</summary>
    private bool Escort(SummonsEntity drone, Vector2 place)
    {
        Hover(drone, Creator.GetPosition() + place);
        return drone.CanAttack && UnitManager.GetCloserEnemy(drone) != null;
    }
}
