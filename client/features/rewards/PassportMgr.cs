namespace Kestrune.Client;

/// <summary>The battle pass.</summary>
public sealed class PassportMgr : BaseMgr<PassportMgr>
{
    /// <summary>Seconds until the season ends.</summary>
    public long FinishTime { get; private set; }

    public bool CheckReward() => false;
    public bool CheckTask() => false;

    public override void ResetData() { }
}
