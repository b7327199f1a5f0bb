using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Kestrune.Engine;

/// <summary>
/// X11 tells every stroke of the mouse, and every touch of the screen, to whoever asks, whatever the program is busy with. Elsewhere
/// nothing is heard.
/// </summary>
internal sealed unsafe class MouseEar(MouseButtons buttons)
{
    private const int AllDevices = 0, AllMasterDevices = 1;
    private const int GenericEvent = 35, HierarchyChanged = 11;
    private const int RawButtonPress = 15, RawButtonRelease = 16, RawTouchBegin = 22, RawTouchEnd = 24;

    /// <summary>The focus belongs to nobody, or follows the pointer.</summary>
    private const nint LastOfNoWindow = 1;

    /// <summary>With these a click moves the window instead of reaching it.</summary>
    private const uint AltOrSuper = 1 << 3 | 1 << 6;

    private const uint LeftButton = 1 << 8;

    /// <summary>Whoever hears of a stroke so late, as when the program was halted, can't know where the pointer was.</summary>
    private const int LongestDelay = 200;

    private uint? _leastDifference;

    /// <summary>The touch that is the pointer just now.</summary>
    private int? _finger;

    /// <summary>By X's number of a button: whether it last went down in our window.</summary>
    private readonly bool[] _areOurs = new bool[MouseButtons.Count + 1];

    /// <summary>The clock of the strokes.</summary>
    public static double Now => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    public void Start()
    {
        if (OperatingSystem.IsLinux()) new Thread(Listen) { IsBackground = true, Name = "mouse" }.Start();
    }

    private void Listen()
    {
        try
        {
            nint display = X11.Open();
            int major = 2, minor = 2;
            if (display == 0 || XQueryExtension(display, "XInputExtension", out int inputExtension, out int firstEvent, out _) == 0
                || XIQueryVersion(display, ref major, ref minor) != 0) return;

            nint root = X11.Root(display), processId = X11.Name(display, "_NET_WM_PID");
            uint strokes = 1 << RawButtonPress | 1 << RawButtonRelease | 1 << RawTouchBegin | 1 << RawTouchEnd;
            uint changes = 1 << HierarchyChanged;
            EventMask* wanted = stackalloc EventMask[]
            {
                new() { Device = AllMasterDevices, Length = sizeof(uint), Bits = &strokes },
                new() { Device = AllDevices, Length = sizeof(uint), Bits = &changes },
            };
            XISelectEvents(display, root, wanted, 2);
            var meanings = new ButtonMeanings(display, root, firstEvent);
            while (true)
            {
                XEvent e;
                XNextEvent(display, &e);
                RawEvent stroke = default;
                if (e.Type == GenericEvent && e.Extension == inputExtension && XGetEventData(display, &e) != 0)
                {
                    stroke = *e.Data;
                    XFreeEventData(display, &e);
                }
                if (stroke.Type is not (RawButtonPress or RawButtonRelease or RawTouchBegin or RawTouchEnd))
                {
                    // Buttons were swapped, or a mouse was plugged in.
                    meanings.Forget();
                    continue;
                }
                // Read before the question for the place, which takes a while on a busy machine: a stroke that seems later than the
                // library's word of it would count twice.
                double now = Now;
                int delay = DelayOf((uint)stroke.Time, now);
                int button = ButtonOf(stroke, display, root, meanings);
                // X counts left, middle, right, and then the wheel.
                if (button is < 1 or > MouseButtons.Count || delay > LongestDelay) continue;
                bool isPress = stroke.Type is RawButtonPress or RawTouchBegin;
                Vector2? at = PlaceInOurWindow(display, root, processId);
                if (isPress) _areOurs[button] = at != null;
                // What went down in the window may be let go beside it.
                if (at != null || _areOurs[button])
                    buttons.Hear(new(button switch { 1 => 0, 2 => 2, _ => 1 }, isPress, at, now - delay / 1000.0));
            }
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            // Without these libraries quick clicks may get lost, and all else works.
        }
    }

    /// <returns>0 for a touch that is none of the pointer's.</returns>
    private int ButtonOf(RawEvent stroke, nint display, nint root, ButtonMeanings meanings)
    {
        // A stroke names the button by its place on the mouse. Both this mouse and the pointer of them all may have theirs swapped.
        if (stroke.Type is RawButtonPress or RawButtonRelease)
            return meanings.Of(meanings.Of(stroke.Detail, stroke.Source), stroke.Device);

        // The first finger on a screen is the pointer and holds its left button. Further ones don't, nor do those on a touch pad.
        if (stroke.Type == RawTouchBegin && _finger == null
            && XQueryPointer(display, root, out _, out _, out _, out _, out _, out _, out uint held) != 0 && (held & LeftButton) != 0)
            _finger = stroke.Detail;
        if (stroke.Detail != _finger) return 0;
        if (stroke.Type == RawTouchEnd) _finger = null;
        return 1;
    }

    /// <summary>In milliseconds. The server has a clock of its own: its quickest message shows how the two differ.</summary>
    private int DelayOf(uint serverTime, double now)
    {
        uint difference = (uint)(long)(now * 1000) - serverTime;
        if (_leastDifference is not { } least || (int)(difference - least) < 0) _leastDifference = least = difference;
        return (int)(difference - least);
    }

    /// <summary>Clicks beside the window are heard, too, and those that came while another one had the focus.</summary>
    private static Vector2? PlaceInOurWindow(nint display, nint root, nint processId)
    {
        nint window = root;
        int x, y;
        uint held;
        while (XQueryPointer(display, window, out _, out nint child, out _, out _, out x, out y, out held) != 0 && child != 0)
            window = child;
        XGetInputFocus(display, out nint focus, out _);
        if ((focus > LastOfNoWindow && focus != window) || (held & AltOrSuper) != 0) return null;

        return X11.Read(display, window, processId) is [var owner] && owner == Environment.ProcessId ? new Vector2(x, y) : null;
    }

    // ---- X11, as laid out on 64-bit machines

    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct XEvent
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(32)] public int Extension;
        [FieldOffset(48)] public RawEvent* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct RawEvent
    {
        [FieldOffset(36)] public int Type;
        [FieldOffset(40)] public nint Time;
        [FieldOffset(48)] public int Device;
        [FieldOffset(52)] public int Source;

        /// <summary>The button, or the number of the touch.</summary>
        [FieldOffset(56)] public int Detail;
    }

    private struct EventMask
    {
        public int Device, Length;
        public uint* Bits;
    }

    private const string Xi = "libXi.so.6";

    [DllImport(X11.Library)]
    private static extern int XQueryExtension(
        nint display, string name, out int opcode, out int firstEvent, out int firstError);
    [DllImport(X11.Library)] private static extern int XNextEvent(nint display, XEvent* e);
    [DllImport(X11.Library)] private static extern int XGetEventData(nint display, XEvent* e);
    [DllImport(X11.Library)] private static extern void XFreeEventData(nint display, XEvent* e);
    [DllImport(X11.Library)]
    private static extern int XQueryPointer(
        nint display, nint window, out nint root, out nint child, out int x, out int y, out int windowX, out int windowY,
        out uint held);
    [DllImport(X11.Library)] private static extern int XGetInputFocus(nint display, out nint window, out int revertTo);
    [DllImport(Xi)] private static extern int XIQueryVersion(nint display, ref int major, ref int minor);
    [DllImport(Xi)] private static extern int XISelectEvents(nint display, nint window, EventMask* masks, int count);
}
