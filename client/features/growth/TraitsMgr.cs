/*
 * Keeps no data of its own, so its overrides have nothing to do.
 */
namespace Kestrune.Client;

/// <summary>Traits and their synergies.</summary>
public sealed class TraitsMgr : BaseMgr<TraitsMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
