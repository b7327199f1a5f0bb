namespace Kestrune.Client;

/// <summary>The hero roster and the hero in use.</summary>
public sealed class HeroMgr : BaseMgr<HeroMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
