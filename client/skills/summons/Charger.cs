using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>A summon that runs in from behind its creator, at any enemy or else to a point ahead.</summary>
public abstract class Charger : SummonBehaviour
{
    private const float SearchRadius = 5;
    private static readonly SkillVector _randomX = new(1.5f, 2), _randomY = new(-0.15f, 0.15f);

    private Vector2 _targetOffset, _targetPos;

    protected Combat? Target { get; set; }

    public override void Initialize()
    {
        _targetOffset = new Vector2(_randomX.Draw(), _randomY.Draw());
        Position = Creator.GetPosition() - new Vector2(_randomX.Draw(), _randomY.Draw());
        Entity.PlayAnimation(EntityActionType.Walk, 1);
    }

    /// <summary>Where it runs in this step. When its target dies, it runs on to where that stood.</summary>
    protected Vector2 ChooseGoal()
    {
        if (Target == null)
        {
            Target = GetSkillTarget.AnyOf(GetSkillTarget.GetTarget(Position, SearchRadius, TargetEntityType.Enemy));
            _targetPos = Creator.GetPosition() + _targetOffset;
        }
        else if (Target.IsAlive())
        {
            _targetPos = Beside(Target, -1);
        }
        return _targetPos;
    }
}
