/*
 * Answers that the idle button is not shown, and accepts the reward requests without any effect.
 */
namespace Kestrune.Client;

/// <summary>Idle rewards.</summary>
public sealed class PlaceMgr : BaseMgr<PlaceMgr>
{
    public bool ShowIdleBtn => false;

    public void RequestChestIdleRewardInfo(int type) { }
    public void RequestChestIdleRewardGain(int kind, int adId) { }

    public override void ResetData() { }
}
