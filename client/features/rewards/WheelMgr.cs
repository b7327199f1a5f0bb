namespace Kestrune.Client;

/// <summary>The lucky wheel.</summary>
public sealed class WheelMgr : BaseMgr<WheelMgr>
{
    /// <summary>Turns left today.</summary>
    public int RemainCount { get; private set; }

    /// <summary>Server time of the next turn for an advert.</summary>
    public int NextTime { get; private set; }

    public override void ResetData() { }
}
