using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// Every press and release of the mouse, in order, each at its own time and place. The window library only tells once a frame how
/// the buttons stand, so on a slow machine clicks would get lost, or land where the pointer has gone since. <see cref="MouseEar"/>
/// hears them one by one; what it does not hear, as on other systems, is taken from the library.
/// </summary>
public sealed class MouseButtons
{
    public const int Count = 3;

    /// <summary>The library and the ear may hear of the same stroke in two different frames.</summary>
    private const double Slack = 0.03;

    /// <summary>On a busy machine the ear hears of a stroke so long after the library, in seconds.</summary>
    private const double LongestDelay = 0.3;

    /// <param name="At">In pixels of the window; null beside it, and where only the library knows of it: the pointer's place now.</param>
    /// <param name="Time">In seconds; unknown where only the library knows of it.</param>
    public readonly record struct Stroke(int Button, bool IsPress, Vector2? At = null, double Time = double.NaN);

    private readonly Queue<Stroke> _incoming = new();
    private readonly List<Stroke> _heard = [], _strokes = [];

    /// <summary>The library told of them before they were heard.</summary>
    private readonly List<(Stroke Stroke, double Told)> _ahead = [];

    /// <summary>How the buttons stood after the last frame.</summary>
    private readonly bool[] _areDown = new bool[Count];

    private double _lastRead;

    /// <summary>May be called from any thread.</summary>
    public void Hear(Stroke stroke)
    {
        lock (_incoming) _incoming.Enqueue(stroke);
    }

    /// <summary>Asked once a frame: what has happened since the last one.</summary>
    /// <param name="told">Whether the library tells that this button was pressed, or let go, in this frame.</param>
    public List<Stroke> Read(double now, Func<int, bool, bool> told)
    {
        double from = _lastRead - Slack;
        _strokes.Clear();
        // Most frames know of no stroke, and then cost no memory.
        if (_heard.Count + _ahead.Count > 0) Forget(from);
        lock (_incoming)
            while (_incoming.TryDequeue(out Stroke stroke)) Add(stroke);

        for (int button = 0; button < Count; button++)
        {
            // One that was held before was let go first.
            if (told(button, false)) AddUnheard(new Stroke(button, IsPress: false), now);
            // A desktop that waits whether a finger makes a gesture lets the library know of the press long after it was heard.
            if (told(button, true) && !_areDown[button]) AddUnheard(new Stroke(button, IsPress: true), now);
        }
        foreach (Stroke stroke in _strokes) _areDown[stroke.Button] = stroke.IsPress;
        _lastRead = now;
        return _strokes;
    }

    private void Forget(double before)
    {
        _heard.RemoveAll(stroke => stroke.Time < before);
        _ahead.RemoveAll(it => it.Told < before - LongestDelay);
    }

    private void Add(Stroke stroke)
    {
        _heard.Add(stroke);
        int known = _ahead.FindIndex(it => IsSame(it.Stroke, stroke) && stroke.Time <= it.Told + Slack);
        if (known >= 0) _ahead.RemoveAt(known);
        else _strokes.Add(stroke);
    }

    private void AddUnheard(Stroke stroke, double now)
    {
        if (_heard.Exists(it => IsSame(it, stroke))) return;
        _strokes.Add(stroke);
        _ahead.Add((stroke, now));
    }

    private static bool IsSame(Stroke one, Stroke other) => (one.Button, one.IsPress) == (other.Button, other.IsPress);
}
