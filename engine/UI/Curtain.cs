namespace Kestrune.Engine;

/// <summary>
/// Whenever its object is shown, all below it stays unseen for the few frames until its pictures and letters have their pixels:
/// nobody shall see a window come together.
/// </summary>
public sealed class Curtain : Component
{
    /// <summary>On a slow machine a window with gaps is better than none.</summary>
    private const double LongestSeconds = 0.3;

    private double _closedUntil;

    public bool IsClosed => Time.UnscaledNow < _closedUntil;

    /// <summary>Whether the last drawing found no pixels for something below it.</summary>
    public bool HasGaps { get; private set; }

    protected internal override void Awake() => Rect.Curtain = this;

    protected internal override void OnEnable() => _closedUntil = Time.UnscaledNow + LongestSeconds;

    /// <summary>Hears how a drawing went, and answers whether it may be seen.</summary>
    internal bool Shows(bool hasGaps)
    {
        HasGaps = hasGaps;
        if (!hasGaps) _closedUntil = 0;
        return !IsClosed;
    }
}
