namespace Kestrune.Client;

/// <summary>The mines among the stars. Made when its views first ask for it.</summary>
public sealed class StarMineMgr : BaseMgr<StarMineMgr>
{
    public override void ResetData() { }
}
