/*
 * Reports no red dots for summons and has nothing to reset.
 */
namespace Kestrune.Client;

/// <summary>Summons.</summary>
public sealed class SummonMgr : BaseMgr<SummonMgr>
{
    public void CheckSummonRedPoint(out bool red, out bool advert) => red = advert = false;

    public override void ResetData() { }
}
