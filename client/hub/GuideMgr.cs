namespace Kestrune.Client;

/// <summary>Leads a new player through the first steps.</summary>
public sealed class GuideMgr : BaseMgr<GuideMgr>
{
    /// <summary>A group of steps runs; popups wait for its end.</summary>
    public bool IsGuiding { get; private set; }

    public bool IsCompleteGuide(int group) => false;

    public void RequestStartGuide(int group) { }

    public override void ResetData() => IsGuiding = false;
}
