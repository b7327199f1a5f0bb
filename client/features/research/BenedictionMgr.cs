namespace Kestrune.Client;

/// <summary>Timed blessings.</summary>
public sealed class BenedictionMgr : BaseMgr<BenedictionMgr>
{
    /// <summary>What running blessings grant, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs { get; } = new(0);

    /// <summary>Seconds left of a blessing.</summary>
    public int GetBlessingTime(int id) => 0;

    public void CheckBlessingRedPoint(out bool red, out bool advert) => red = advert = false;

    public override void ResetData() => Attrs.Clear();
}
