using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Kestrune.Engine;

/// <summary>
/// Finds the clicks that begin and end within one frame. The window library only tells how the buttons stand once a frame,
/// so on a slow machine quick taps would get lost. X11 tells every press to whoever asks; elsewhere nothing is found.
/// </summary>
public sealed unsafe class ShortClicks
{
    private const int AllMasterDevices = 1, GenericEvent = 35, RawButtonPress = 15;

    /// <summary>The library may hear of a press a little later than we do.</summary>
    private const int FramesToWait = 2;

    /// <summary>Until the presses that piled up during a stall have all been heard and have had their wait.</summary>
    private const int FramesOfBacklog = 10;

    /// <param name="At">In pixels of the screen.</param>
    public readonly record struct Press(int Button, Vector2 At);

    private readonly ConcurrentQueue<Press> _heard = new();
    private readonly List<(Press Press, int Frames)> _open = [];
    private readonly List<Press> _missed = [];

    /// <summary>By button: the library told of a press before we heard of it.</summary>
    private readonly bool[] _isToldAhead = new bool[3];

    private int _distrustedFrames;

    /// <summary>Starts to ask X11 where that is the system.</summary>
    public void Start()
    {
        if (OperatingSystem.IsLinux()) new Thread(Listen) { IsBackground = true, Name = "clicks" }.Start();
    }

    public void Hear(int button, Vector2 at) => _heard.Enqueue(new Press(button, at));

    /// <summary>
    /// The program has stood still. Presses of that time, in whichever window, are heard only now, and at the place where the
    /// pointer is now.
    /// </summary>
    public void DistrustBacklog() => _distrustedFrames = FramesOfBacklog;

    /// <summary>Asked once a frame; answers what the library has missed.</summary>
    /// <param name="wasPressed">Whether the library tells a press of this button in this frame.</param>
    public List<Press> Missed(Func<int, bool> wasPressed)
    {
        while (_heard.TryDequeue(out Press press))
        {
            if (_isToldAhead[press.Button]) _isToldAhead[press.Button] = false;
            else _open.Add((press, 0));
        }
        for (int button = 0; button < _isToldAhead.Length; button++)
            if (wasPressed(button)) Settle(button);

        _missed.Clear();
        while (_open is [(var press, >= FramesToWait), ..])
        {
            _open.RemoveAt(0);
            if (_distrustedFrames == 0) _missed.Add(press);
        }
        for (int i = 0; i < _open.Count; i++) _open[i] = (_open[i].Press, _open[i].Frames + 1);
        _distrustedFrames = Math.Max(0, _distrustedFrames - 1);
        return _missed;
    }

    /// <summary>The library tells of a press: the oldest open one of this button, or one that we are yet to hear of.</summary>
    private void Settle(int button)
    {
        int known = 0;
        while (known < _open.Count && _open[known].Press.Button != button) known++;
        if (known < _open.Count) _open.RemoveAt(known);
        else _isToldAhead[button] = true;
    }

    private void Listen()
    {
        try
        {
            nint display = XOpenDisplay(0);
            int major = 2, minor = 2;
            if (display == 0 || XQueryExtension(display, "XInputExtension", out int inputExtension, out _, out _) == 0
                || XIQueryVersion(display, ref major, ref minor) != 0) return;

            nint root = XDefaultRootWindow(display);
            uint presses = 1 << RawButtonPress;
            var wanted = new EventMask { Device = AllMasterDevices, Length = sizeof(uint), Bits = &presses };
            XISelectEvents(display, root, &wanted, 1);
            while (true)
            {
                XEvent e;
                XNextEvent(display, &e);
                if (e.Type != GenericEvent || e.Extension != inputExtension || XGetEventData(display, &e) == 0) continue;
                int button = e.Data->Button;
                XFreeEventData(display, &e);
                XQueryPointer(display, root, out _, out _, out int x, out int y, out _, out _, out _);
                // X counts left, middle, right, and then the wheel.
                if (button is >= 1 and <= 3) Hear(button switch { 1 => 0, 2 => 2, _ => 1 }, new Vector2(x, y));
            }
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException)
        {
            // Without these libraries quick taps may get lost, and all else works.
        }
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
        [FieldOffset(56)] public int Button;
    }

    private struct EventMask
    {
        public int Device, Length;
        public uint* Bits;
    }

    private const string X11 = "libX11.so.6", Xi = "libXi.so.6";

    [DllImport(X11)] private static extern nint XOpenDisplay(nint name);
    [DllImport(X11)] private static extern nint XDefaultRootWindow(nint display);
    [DllImport(X11)]
    private static extern int XQueryExtension(
        nint display, string name, out int opcode, out int firstEvent, out int firstError);
    [DllImport(X11)] private static extern int XNextEvent(nint display, XEvent* e);
    [DllImport(X11)] private static extern int XGetEventData(nint display, XEvent* e);
    [DllImport(X11)] private static extern void XFreeEventData(nint display, XEvent* e);
    [DllImport(X11)]
    private static extern int XQueryPointer(
        nint display, nint window, out nint root, out nint child, out int x, out int y, out int windowX, out int windowY, out uint buttons);
    [DllImport(Xi)] private static extern int XIQueryVersion(nint display, ref int major, ref int minor);
    [DllImport(Xi)] private static extern int XISelectEvents(nint display, nint window, EventMask* masks, int count);
}
