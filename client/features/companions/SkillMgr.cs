namespace Kestrune.Client;

/// <summary>Collected skills and their six places.</summary>
public sealed class SkillMgr : BaseMgr<SkillMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
