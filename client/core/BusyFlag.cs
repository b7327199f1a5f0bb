namespace Kestrune.Client;

/// <summary>
/// Says which request of a manager is on its way, so that a held button waits for the reply. It reads 0 again after 2 s:
/// one lost reply must not lock the button for good.
/// </summary>
public sealed class BusyFlag
{
    private const int MostMilliseconds = 2000;

    private double StateTimeStamp;

    /// <summary>0 when nothing is awaited; what other numbers mean is up to the manager.</summary>
    public int State
    {
        get => Math.Round((Time.UnscaledNow - StateTimeStamp) * 1000) > MostMilliseconds ? 0 : field;
        set
        {
            field = value;
            StateTimeStamp = Time.UnscaledNow;
        }
    }
}
