namespace Kestrune.Engine;

/// <summary>
/// A change that takes time. It starts in the frame in which it was made and ends by itself, or silently with the
/// object it changes.
/// <code>Tween.Scale(transform, 1.1f, 0.2f).Ease(Ease.OutBack).OnComplete(Close);</code>
/// </summary>
public abstract partial class Tween
{
    private const int Endless = int.MaxValue;

    private static readonly List<Tween> _running = [];

    private double _time;
    private float _delay;
    private int _loops = 1, _cycle;
    private bool _yoyo, _unscaled;
    private Ease _ease;
    private Action? _completed;
    private EngineObject? _owner;

    private protected Tween(Ease ease)
    {
        _ease = ease;
        _running.Add(this);
    }

    /// <summary>False once it has ended, was killed, or lost its object.</summary>
    public bool IsAlive { get; private set; } = true;

    public bool IsPaused { get; private set; }

    /// <summary>Seconds from start to end, all loops and the delay included.</summary>
    public float Duration => _loops == Endless ? float.PositiveInfinity : _delay + Length * _loops;

    public Tween Ease(Ease ease) { _ease = ease; return this; }

    /// <summary>Seconds before it begins. The start value is read after them.</summary>
    public Tween Delay(float seconds) { _delay = seconds; return this; }

    /// <summary>Plays it this often, or for ever; with <paramref name="yoyo"/> every second time is played backwards.</summary>
    public Tween Loop(int times = -1, bool yoyo = false)
    {
        _loops = times < 0 ? Endless : Math.Max(1, times);
        _yoyo = yoyo;
        return this;
    }

    /// <summary>Ignores the time scale, as everything in menus does that must not speed up with the fight.</summary>
    public Tween Unscaled() { _unscaled = true; return this; }

    /// <summary>Called once when it has reached its end; not when it is killed.</summary>
    public Tween OnComplete(Action action) { _completed += action; return this; }

    /// <summary>Ends with this object, too.</summary>
    public Tween Link(EngineObject owner) { _owner = owner; return this; }

    public Tween Pause() { IsPaused = true; return this; }

    public Tween Resume() { IsPaused = false; return this; }

    /// <summary>Plays it once more from its start value, whether it has ended or not.</summary>
    public Tween Replay()
    {
        if (!_running.Contains(this)) _running.Add(this);
        (IsAlive, _time) = (true, 0);
        Restart();
        return this;
    }

    /// <summary>Stops where it is.</summary>
    public void Kill() => IsAlive = false;

    /// <summary>Jumps to the end; an endless one to the end of its current loop.</summary>
    public void Complete()
    {
        if (!IsAlive) return;
        Seek(_loops == Endless ? _delay + (_cycle + 1) * (double)Length : Duration);
        Finish();
    }

    /// <summary>Stops everything that changes this object or one of its components.</summary>
    public static void KillAll(EngineObject target)
    {
        for (int i = 0; i < _running.Count; i++)
            if (_running[i].Changes(target)) _running[i].Kill();
    }

    /// <summary>Seconds of one loop.</summary>
    internal abstract float Length { get; }

    /// <summary>Shows the moment after this share of the way.</summary>
    internal abstract void Show(float share);

    /// <summary>Back to the beginning, for the next loop.</summary>
    internal abstract void Rewind();

    internal abstract bool IsTargetGone { get; }

    internal abstract bool Changes(EngineObject target);

    /// <summary>A step of a sequence is moved by the sequence alone.</summary>
    internal void Adopt() => _running.Remove(this);

    internal bool IsOrphaned => _owner is { IsGone: true } || IsTargetGone;

    internal void Restart()
    {
        _cycle = 0;
        Rewind();
    }

    /// <summary>Shows the moment this many seconds after the start.</summary>
    internal void Seek(double time)
    {
        double played = time - _delay;
        if (played < 0) return;
        float length = Length;
        int cycle = length <= 0 ? 0 : (int)Math.Min(played / length, _loops - 1);
        if (_cycle < cycle)
        {
            Show(EndOf(_cycle));
            if (!_yoyo) Rewind();
        }
        _cycle = cycle;
        float share = length <= 0 ? 1 : (float)Math.Min(1, (played - cycle * (double)length) / length);
        Show(Easing.At(_ease, _yoyo && cycle % 2 == 1 ? 1 - share : share));
    }

    private float EndOf(int cycle) => _yoyo && cycle % 2 == 1 ? 0 : 1;

    private void Finish()
    {
        IsAlive = false;
        if (_completed != null) MainLoop.Guard(_completed);
    }

    private void Advance()
    {
        if (!IsAlive || IsPaused) return;
        if (IsOrphaned)
        {
            Kill();
            return;
        }
        _time += _unscaled ? Time.UnscaledDeltaTime : Time.DeltaTime;
        try { Seek(_time); }
        catch (Exception e)
        {
            Log.Error(e);
            Kill();
        }
        if (IsAlive && _time >= Duration) Finish();
    }

    /// <summary>Once a frame. What callbacks start begins in the next one.</summary>
    internal static void AdvanceAll()
    {
        int count = _running.Count;
        for (int i = 0; i < count && i < _running.Count; i++) _running[i].Advance();
        _running.RemoveAll(static t => !t.IsAlive);
    }

    internal static void Clear() => _running.Clear();
}
