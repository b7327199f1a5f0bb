namespace Kestrune.Engine;

/// <summary>
/// Whenever its object is shown, all below it stays unseen for the few frames until its pictures and letters have their pixels:
/// nobody shall see a window come together.
/// </summary>
public sealed class Curtain : Component
{
    /// <summary>On a slow machine a window with gaps is better than none.</summary>
    private const double LongestSeconds = 0.3;

    private const double UntilFirstDrawn = double.PositiveInfinity;

    private static readonly List<Curtain> _closed = [];

    private double _closedUntil, _shownSince;
    private bool _closesWhenShown = true;

    public bool IsClosed => Time.UnscaledNow < _closedUntil;

    /// <summary>Whether the last drawing found no pixels for something below it.</summary>
    public bool HasGaps { get; private set; }

    /// <summary>For a part that comes later than its window, as a reward does: this once it, too, waits until it is whole.</summary>
    public static void Cover(GameObject part)
    {
        Curtain curtain = part.GetOrAddComponent<Curtain>();
        curtain._closesWhenShown = false;
        curtain.Close();
    }

    /// <summary>For eyes that need no pixels: they see whatever has been shown for so long.</summary>
    public static void OpenAll(float afterSeconds = 0)
    {
        for (int i = _closed.Count - 1; i >= 0; i--)
        {
            Curtain curtain = _closed[i];
            if (!curtain.IsActiveAndEnabled || Time.RealNow < curtain._shownSince + afterSeconds) continue;
            curtain._closedUntil = 0;
            _closed.RemoveAt(i);
        }
    }

    protected internal override void Awake() => Rect.Curtain = this;

    protected internal override void OnEnable()
    {
        _shownSince = Time.RealNow;
        if (_closesWhenShown) Close();
    }

    protected internal override void OnDestroy() => _closed.Remove(this);

    /// <summary>Hears how a drawing went, and answers whether it may be seen.</summary>
    /// <param name="isEmpty">Nothing was drawn, as in the first frame of what fades in.</param>
    internal bool Shows(bool hasGaps, bool isEmpty)
    {
        HasGaps = hasGaps;
        if (hasGaps) _closedUntil = Math.Min(_closedUntil, Time.UnscaledNow + LongestSeconds);
        else if (!isEmpty) _closedUntil = 0;
        if (IsClosed) return false;
        _closed.Remove(this);
        return true;
    }

    private void Close()
    {
        _closedUntil = UntilFirstDrawn;
        if (!_closed.Contains(this)) _closed.Add(this);
    }
}
