/*
 * Holds no state, and its event and reset overrides do nothing.
 */
namespace Kestrune.Client;

/// <summary>The two talent trees.</summary>
public sealed class TalentMgr : BaseMgr<TalentMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
