using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Takes root beside its creator and stays there.</summary>
public sealed class AiComp_PeaKing : CastingEscort
{
    private static readonly Vector2 _initPos = new(-0.5f, -0.5f);

    public override void Initialize()
    {
        Position = Creator.GetCenterPos() + _initPos;
        base.Initialize();
    }
}
