/*
 * Picks a new script object by name for each run, hands it the arguments and then lets it act at
 * once. A name without a case of its own, such as None, gives null, and the operation then does
 * nothing.
 */
namespace Kestrune.Skill.SkillSystem;

public enum ExecuteScriptName { None, NapalmBombExplode, PartnerAction, DestructiveLaser }

/// <summary>Hands over to code, for what the other operations cannot say.</summary>
public sealed class ExecuteScriptOperation() : BaseOperation(OperationType.ExecuteScript)
{
    public ExecuteScriptName ScriptName { get; set; }

    /// <summary>The script's arguments, with "_" between them.</summary>
    public string? Params { get; set; }

    public override void HandleEvent(SkillSender sender)
    {
        IExecuteScript? script = ScriptName switch
        {
            ExecuteScriptName.NapalmBombExplode => new Exe_NapalmBombExplodeOp(),
            ExecuteScriptName.PartnerAction => new Exe_PartnerAction(),
            ExecuteScriptName.DestructiveLaser => new Exe_DestructiveLaser(),
            _ => null,
        };
        // "3_0.5" arrives as "3" and "0.5"; null Params are passed on as null. Arguments come
        // before HandleEvent so that a script can rely on them there.
        script?.Initialize(Params?.Split('_'));
        script?.HandleEvent(sender);
    }
}
