namespace Kestrune.Client;

/// <summary>The seven-day event.</summary>
public sealed class HeroDiaryMgr : BaseMgr<HeroDiaryMgr>
{
    /// <summary>None before the server has told of the event.</summary>
    public Protocol.S2CHeroDiaryInfo? DiaryInfo { get; private set; }

    public bool HasRepoint { get; private set; }

    public override void ResetData() { }
}
