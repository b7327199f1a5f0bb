/*
 * Gives the sign-in a manager with no state of its own, so a reset clears nothing.
 */
namespace Kestrune.Client;

/// <summary>The weekly sign-in.</summary>
public sealed class WeekSignMgr : BaseMgr<WeekSignMgr>
{
    public override void ResetData() { }
}
