using System.Runtime.InteropServices;

namespace Kestrune.Engine;

/// <summary>Keeps the system from darkening the screen. Where it knows no way, it does nothing.</summary>
internal static partial class ScreenSaver
{
    private const uint Continuous = 0x80000000, DisplayRequired = 2;

    /// <summary>The X server suspends its screen saver for as long as this connection lives.</summary>
    private static nint _display;

    public static void Suspend()
    {
        try
        {
            if (OperatingSystem.IsWindows()) SetThreadExecutionState(Continuous | DisplayRequired);
            else if (OperatingSystem.IsLinux()) SuspendOnX11();
        }
        catch (DllNotFoundException)
        {
            // A machine without the library keeps its own habits.
        }
    }

    private static void SuspendOnX11()
    {
        if (_display != 0 || (_display = X11.Open()) == 0) return;
        if (XScreenSaverQueryExtension(_display, out _, out _) == 0) return;
        XScreenSaverSuspend(_display, 1);
        XFlush(_display);
    }

    [LibraryImport("kernel32")]
    private static partial uint SetThreadExecutionState(uint flags);

    [LibraryImport(X11.Library)]
    private static partial int XFlush(nint display);

    [LibraryImport("libXss.so.1")]
    private static partial int XScreenSaverQueryExtension(nint display, out int firstEvent, out int firstError);

    [LibraryImport("libXss.so.1")]
    private static partial void XScreenSaverSuspend(nint display, int suspends);
}
