using System.Xml.Serialization;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Decides whether a node switches its modifiers on. This bare one never does; a new kind is listed here.</summary>
[XmlInclude(typeof(Condition_AnyEvent)), XmlInclude(typeof(Condition_Probability)), XmlInclude(typeof(Condition_HealthPoint))]
[XmlInclude(typeof(Condition_CheckAround)), XmlInclude(typeof(Condition_OwnerHit)), XmlInclude(typeof(Condition_PartnerCount))]
[XmlInclude(typeof(Condition_SkillDeploy))]
public class BaseCondition
{
    /// <summary>The events at which it is asked.</summary>
    public ModifierEventType CareEvent { get => FixedCareEvent ?? field; set; }

    /// <summary>For a kind that knows its events itself, whatever the document says.</summary>
    protected virtual ModifierEventType? FixedCareEvent => null;

    /// <summary>The event that is being judged.</summary>
    protected ModifierEventType CurTriggerEvent { get; private set; }

    public bool CheckTriggerEvent(ModifierEventType type)
    {
        CurTriggerEvent = type;
        return (type & ~CareEvent) == 0;
    }

    public virtual bool CheckCondition(ModifierEntity entity, int message) => false;
}
