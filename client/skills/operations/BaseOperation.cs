using System.Xml.Serialization;

namespace Kestrune.Skill.SkillSystem;

public interface ISkillOperation
{
    void HandleEvent(SkillSender sender);
}

/// <summary>One step of a skill. Its public properties are the elements of its document; a new kind is listed here.</summary>
[XmlInclude(typeof(BezierProjectileOperation)), XmlInclude(typeof(LineProjectileOperation))]
[XmlInclude(typeof(GravityProjectileOperation)), XmlInclude(typeof(AutoCruiseProjectileOperation))]
[XmlInclude(typeof(WaitTimeOperation)), XmlInclude(typeof(RepetitionOperation)), XmlInclude(typeof(ProbabilityOperation))]
[XmlInclude(typeof(DamageOperation)), XmlInclude(typeof(ReplyHealthOperation)), XmlInclude(typeof(DiaupUnitOperation))]
[XmlInclude(typeof(AddModifierOperation)), XmlInclude(typeof(SummonEntityOperation)), XmlInclude(typeof(ExecuteScriptOperation))]
[XmlInclude(typeof(GenerateEffectOperation)), XmlInclude(typeof(PlayAudioClipOperation))]
public abstract class BaseOperation : ISkillOperation
{
    private readonly Action<SkillSender> _resume;

    protected BaseOperation(OperationType type) => (Type, _resume) = (type, Resume);

    public OperationType Type { get; }

    /// <summary>It remembers something of the cast that runs, so casts that overlap need a copy each.</summary>
    public virtual bool KeepsNotes => false;

    /// <summary>Runs it for one cast or one hit.</summary>
    public virtual void HandleEvent(SkillSender sender) { }

    /// <summary>Goes on after the seconds that were given to <see cref="Wait"/>.</summary>
    protected virtual void Resume(SkillSender sender) { }

    protected void Wait(float seconds, SkillSender sender) => SkillManager.Ins.AddTimingAction(_resume, sender, seconds);

    protected static void Run(List<BaseOperation> operations, SkillSender sender)
    {
        foreach (BaseOperation operation in operations) operation.HandleEvent(sender);
    }
}
