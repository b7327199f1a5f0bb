namespace Kestrune.GamePlay;

/// <summary>
/// How much fuss a blow on one unit may make. The faster they come the less each does, so that all of them together make
/// about as much as two a second would: a boss under a hail of them stays in sight and in motion.
/// </summary>
public struct BlowPace
{
    /// <summary>Seconds in which a blow is mostly forgotten.</summary>
    private const float Memory = 0.5f;

    private float _recent;
    private double _lastAt;

    /// <summary>Of the last blow: 1 for one out of the blue, towards 0 in a hail.</summary>
    public readonly float Force => 1 / MathF.Max(1, _recent);

    public void Count()
    {
        _recent = 1 + _recent * MathF.Exp((float)(_lastAt - Time.Now) / Memory);
        _lastAt = Time.Now;
    }
}
