using System.Collections.Concurrent;
using System.Diagnostics;

namespace Kestrune.Engine;

/// <summary>
/// Drives one frame in one order: what other threads posted, loads, fixed steps, the pointer, component updates, routines,
/// late updates, tweens, layout, drawing, and the end of what was destroyed. A test steps it by hand.
/// </summary>
public static class MainLoop
{
    /// <summary>A slow frame is not made up for beyond this: the game slows down rather than freezing in a spiral.</summary>
    private const float LongestFrame = 0.1f;

    /// <summary>
    /// Waits for the screen that are longer than the first are played. No more than the second at once: the server can't answer
    /// meanwhile, and nobody may give up waiting for it.
    /// </summary>
    private const float LeastWait = 0.7f, LongestWait = 1.2f;

    private static readonly TimeSpan _longStep = TimeSpan.FromMilliseconds(3);

    private static readonly ConcurrentQueue<Action> _posted = new();
    private static readonly CallbackList _updates = new((c, slot) => c.UpdateSlot = slot, c => c.UpdateSlot);
    private static readonly CallbackList _fixed = new((c, slot) => c.FixedSlot = slot, c => c.FixedSlot);
    private static readonly CallbackList _late = new((c, slot) => c.LateSlot = slot, c => c.LateSlot);
    private static readonly List<Routine> _routines = [];
    private static float _fixedDebt;
    private static long _stepStart;
    private static int _longWaits;  // in a row

    /// <summary>True once the game has asked to end the program.</summary>
    public static bool HasQuit { get; private set; }

    /// <summary>This frame has had much to do already, as when a window was made in it.</summary>
    public static bool IsLate => Stopwatch.GetElapsedTime(_stepStart) > _longStep;

    /// <summary>Nor is anything on its way to the screen: the moment for what makes a frame longer, and can wait for it.</summary>
    public static bool HasTime => !IsLate && Sprites.Pending + Assets.Pending == 0;

    public static void Quit() => HasQuit = true;

    /// <summary>Runs an action on the main thread at the start of the next frame. May be called from any thread.</summary>
    public static void Post(Action action) => _posted.Enqueue(action);

    /// <summary>A routine that belongs to nobody and ends only by itself.</summary>
    public static Routine StartRoutine(IEnumerator<Wait> body) => new RoutineList().Start(body, null);

    /// <summary>
    /// Most of this frame goes by without a picture. Many desktops take only one a second from a window that nobody sees: one that is
    /// covered, minimised, on another workspace or on a dark screen. It is to earn there what it earns in sight.
    /// </summary>
    public static bool IsOutOfSight { get; private set; }

    /// <summary>Moves everything on by one frame of this many real seconds; drawing is the platform's next call.</summary>
    /// <param name="waited">How many of them the screen took to accept the last picture.</param>
    public static void Step(float seconds, float waited = 0)
    {
        // Who does something sees the window, however long it hung, and wants to see what comes of it.
        bool isUsed = PointerInput.IsUsed || Keyboard.Strokes.Count > 0;
        _longWaits = waited > LeastWait && !isUsed ? _longWaits + 1 : 0;
        // One alone says little: a window in sight hangs at times, too, and what shows for two seconds would be half gone.
        IsOutOfSight = _longWaits > 1;
        Time.BeginFrame(seconds);
        Glimpse.Take();
        Play(Math.Min(seconds, LongestFrame));
        for (float left = Math.Min(waited, LongestWait) - LongestFrame; IsOutOfSight && left > 0; left -= LongestFrame)
        {
            EndFrame();
            // The first has counted all the time that has really passed.
            Time.RealDeltaTime = 0;
            Play(Math.Min(left, LongestFrame));
        }
    }

    private static void Play(float seconds)
    {
        _stepStart = Stopwatch.GetTimestamp();
        Time.UnscaledDeltaTime = seconds;
        Time.DeltaTime = Time.UnscaledDeltaTime * Time.TimeScale;
        Time.UnscaledNow += Time.UnscaledDeltaTime;
        Time.Now += Time.DeltaTime;

        for (int waiting = _posted.Count; waiting > 0 && _posted.TryDequeue(out Action? action); waiting--) Guard(action);
        Assets.CompleteLoads();

        _fixedDebt += Time.DeltaTime;
        // Half a microsecond of tolerance: 0.02 s frames must give one step each, not sometimes none.
        while (_fixedDebt >= Time.FixedDeltaTime - 5e-7f)
        {
            _fixedDebt -= Time.FixedDeltaTime;
            Glide.BeforeStep();
            _fixed.Run(static c => c.FixedUpdate());
        }
        Time.FixedFraction = Math.Clamp(_fixedDebt / Time.FixedDeltaTime, 0, 1);

        PointerInput.Dispatch();
        _updates.Run(static c => c.Update());
        AdvanceRoutines(frameEnd: false);
        _late.Run(static c => c.LateUpdate());
        Tween.AdvanceAll();
        LayoutSystem.Update();
    }

    /// <summary>After drawing.</summary>
    public static void EndFrame()
    {
        AdvanceRoutines(frameEnd: true);
        SceneTree.SweepDestroyed();
        Keyboard.EndFrame();
    }

    /// <summary>A whole frame without a picture.</summary>
    public static void StepUnseen(float seconds)
    {
        Step(seconds);
        EndFrame();
    }

    /// <summary>Forgets everything, so that the next test or the next game in this process starts clean.</summary>
    public static void Reset()
    {
        SceneTree.Clear();
        _posted.Clear();
        _routines.Clear();
        _fixedDebt = 0;
        _longWaits = 0;
        HasQuit = IsOutOfSight = false;
        Tween.Clear();
        Time.Reset();
        Glide.Clear();
        LayoutSystem.Clear();
        PointerInput.Reset();
        Assets.Reset();
    }

    /// <summary>One failing callback is logged and must not keep the others from running.</summary>
    internal static void Guard(Action action)
    {
        try { action(); }
        catch (Exception e) { Log.Error(e); }
    }

    internal static void Register(Component component)
    {
        if (component.Callbacks == Callbacks.None) component.Callbacks = CallbackTable.Of(component.GetType());
        if ((component.Callbacks & Callbacks.Update) != 0) _updates.Add(component);
        if ((component.Callbacks & Callbacks.FixedUpdate) != 0) _fixed.Add(component);
        if ((component.Callbacks & Callbacks.LateUpdate) != 0) _late.Add(component);
    }

    internal static void Unregister(Component component)
    {
        if ((component.Callbacks & Callbacks.Update) != 0) _updates.Remove(component);
        if ((component.Callbacks & Callbacks.FixedUpdate) != 0) _fixed.Remove(component);
        if ((component.Callbacks & Callbacks.LateUpdate) != 0) _late.Remove(component);
    }

    internal static void AddRoutine(Routine routine) => _routines.Add(routine);

    private static void AdvanceRoutines(bool frameEnd)
    {
        int count = _routines.Count;
        for (int i = 0; i < count; i++) _routines[i].Advance(frameEnd);
        if (frameEnd) _routines.RemoveAll(static r => !r.IsRunning);
    }

    /// <summary>Components in the order in which they became active. Who joins during a pass waits for the next one.</summary>
    private sealed class CallbackList(Action<Component, int> setSlot, Func<Component, int> slotOf)
    {
        private readonly List<Component?> _items = [];
        private int _holes;

        public void Add(Component component)
        {
            setSlot(component, _items.Count);
            _items.Add(component);
        }

        public void Remove(Component component)
        {
            int slot = slotOf(component);
            if (slot < 0) return;
            _items[slot] = null;
            setSlot(component, -1);
            _holes++;
        }

        public void Run(Action<Component> call)
        {
            int count = _items.Count;
            for (int i = 0; i < count; i++)
            {
                if (_items[i] is not { } component) continue;
                try { call(component); }
                catch (Exception e) { Log.Error(e); }
            }
            if (_holes > 32 && _holes > _items.Count / 4) Compact();
        }

        private void Compact()
        {
            int to = 0;
            for (int i = 0; i < _items.Count; i++)
            {
                if (_items[i] is not { } component) continue;
                _items[to] = component;
                setSlot(component, to++);
            }
            _items.RemoveRange(to, _items.Count - to);
            _holes = 0;
        }
    }
}
