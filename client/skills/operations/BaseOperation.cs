using System.Xml.Serialization;

namespace Kestrune.Skill.SkillSystem;

public interface ISkillOperation
{
    void HandleEvent(ISkillSender sender);
}

/// <summary>One step of a skill. Its public properties are the elements of its document; a new kind is listed here.</summary>
[XmlInclude(typeof(BezierProjectileOperation)), XmlInclude(typeof(LineProjectileOperation))]
[XmlInclude(typeof(GravityProjectileOperation)), XmlInclude(typeof(AutoCruiseProjectileOperation))]
[XmlInclude(typeof(WaitTimeOperation)), XmlInclude(typeof(RepetitionOperation)), XmlInclude(typeof(ProbabilityOperation))]
[XmlInclude(typeof(DamageOperation)), XmlInclude(typeof(ReplyHealthOperation)), XmlInclude(typeof(DiaupUnitOperation))]
[XmlInclude(typeof(AddModifierOperation)), XmlInclude(typeof(SummonEntityOperation)), XmlInclude(typeof(ExecuteScriptOperation))]
[XmlInclude(typeof(GenerateEffectOperation)), XmlInclude(typeof(PlayAudioClipOperation))]
public abstract class BaseOperation(OperationType type) : ISkillOperation
{
    public OperationType Type => type;

    /// <summary>Runs it for one cast or one hit.</summary>
    public abstract void HandleEvent(ISkillSender sender);

    protected static void Run(List<BaseOperation> operations, ISkillSender sender)
    {
        foreach (BaseOperation operation in operations) operation.HandleEvent(sender);
    }
}
