using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>What all behaviours have in common. Unless one says otherwise, it attacks by casting and vanishes at its end.</summary>
public abstract class SummonBehaviour : ISummonAIComponent
{
    private const string Puff = "Effect/Prefab/skill/FX_Skill_summon";

    public SummonsEntity Entity { get; set; } = null!;

    protected Combat Creator => Entity.Creator!;

    protected Vector2 Position
    {
        get => Entity.GetPosition();
        set => Entity.SetPosition(value);
    }

    public virtual void Initialize() { }
    public virtual void Simulate(float timeScale) { }
    public virtual void Attack() => CastSkills(Entity);

    public virtual void DeActive()
    {
        if (Entity.GetModelGo() != null) Show(Puff, Entity.GetCenterPos());
        Entity.RepEntity();
    }

    protected static void Show(string effect, Vector2 at) => ParticleManager.CreateParticleAtPoint(at, default, effect, 1, 0);

    /// <summary>Puts a flying summon there, and its shadow on the ground on which its creator stands.</summary>
    protected void Hover(SummonsEntity summon, Vector2 place)
    {
        summon.SetPosition(place);
        summon.LiftOff(place.Y - Creator.GetPosition().Y);
    }

    /// <summary>Casts all that the summon knows, and begins its wait for the next attack.</summary>
    protected static void CastSkills(SummonsEntity summon)
    {
        IReadOnlyList<SkillEntity> skills = summon.skillComp?.GetEquipSkills() ?? [];
        for (int i = 0; i < skills.Count; i++) summon.skillComp!.ForceDeploySkill(skills[i]);
        summon.CanAttack = false;
    }

    /// <summary>How far it gets in one step.</summary>
    protected float Stride(float timeScale) => Entity.MoveSpeed * Time.FixedDeltaTime * timeScale;

    /// <summary>One step towards the goal, past it if that is nearer. Answers how far it is then.</summary>
    protected float Approach(Vector2 goal, float timeScale)
    {
        Position += RotationUtil.Direction(goal - Position) * Stride(timeScale);
        return Vector2.Distance(goal, Position);
    }

    /// <summary>One step along the path towards a unit, at its own height.</summary>
    protected void Glide(Combat target, float timeScale) =>
        Position += new Vector2(target.GetPosition().X > Position.X ? Stride(timeScale) : -Stride(timeScale), 0);

    /// <summary>Where it just touches the target.</summary>
    /// <param name="side">−1 is the target's left, 1 its right.</param>
    protected Vector2 Beside(Combat target, int side) =>
        target.GetPosition() + new Vector2(side * (Entity.RectBox.Width + target.RectBox.Width) / 2, 0);

    /// <summary>The summon's own blow.</summary>
    protected void Hit(Combat target) => SkillDamage.Deal(Entity, target, Entity.GetAttack());
}
