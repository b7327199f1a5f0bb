using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>What an X11 desktop tells of its screens, panels and title bars. The window library passes none of it on.</summary>
internal static unsafe partial class X11Desktop
{
    private const string X11 = "libX11.so.6", Xinerama = "libXinerama.so.1";
    private const int MostNumbers = 4096;

    /// <summary>The room around this program's window; null where nobody tells.</summary>
    /// <param name="screen">Where the window is, as the library knows it: without the scale at which it is shown.</param>
    public static DesktopRoom? RoomOn(SKRectI screen)
    {
        nint display = 0;
        try
        {
            if (!OperatingSystem.IsLinux() || (display = XOpenDisplay(0)) == 0) return null;
            // A window of another program may be gone before we ask for it. By default such an error ends the program.
            XSetErrorHandler(&PassOver);
            if (FrameOfOurs(display) is not { } frame) return null;
            SKRectI[] screens = Screens(display);
            foreach (SKRectI shown in screens)
                if (shown.Location == screen.Location) screen = shown;
            // The usual area lies across all screens: a panel on a small one would cut the window on the large one, too.
            return new(screen, FreeOf(screen, display, screens.Length == 1 ? "_NET_WORKAREA" : "_GTK_WORKAREAS_D0"), frame);
        }
        catch (DllNotFoundException)
        {
            return null;
        }
        finally
        {
            if (display != 0) XCloseDisplay(display);
        }
    }

    private static SKRectI[] Screens(nint display)
    {
        XineramaScreen* screens = XineramaQueryScreens(display, out int count);
        var areas = new SKRectI[count];
        for (int i = 0; i < count; i++) areas[i] = SKRectI.Create(screens[i].X, screens[i].Y, screens[i].Width, screens[i].Height);
        if (screens != null) XFree(screens);
        return areas;
    }

    private static SKRectI FreeOf(SKRectI screen, nint display, string areas)
    {
        SKRectI free = Read(display, XDefaultRootWindow(display), areas).Chunk(4).Where(area => area.Length == 4)
            .Select(area => SKRectI.Intersect(screen, SKRectI.Create((int)area[0], (int)area[1], (int)area[2], (int)area[3])))
            .DefaultIfEmpty().MaxBy(area => area.Width * area.Height);
        return free is { Width: > 0, Height: > 0 } ? free : screen;
    }

    /// <summary>Null when no window manager has taken the window: what an earlier one told of the panels is still to be read then.</summary>
    private static SKRectI? FrameOfOurs(nint display)
    {
        foreach (nint window in Read(display, XDefaultRootWindow(display), "_NET_CLIENT_LIST"))
        {
            if (Read(display, window, "_NET_WM_PID") is not [var owner] || owner != Environment.ProcessId) continue;
            return Read(display, window, "_NET_FRAME_EXTENTS") is [var left, var right, var top, var bottom]
                ? new((int)left, (int)top, (int)right, (int)bottom) : default(SKRectI);
        }
        return null;
    }

    private static nint[] Read(nint display, nint window, string property)
    {
        const nint anyType = 0;
        int error = XGetWindowProperty(display, window, XInternAtom(display, property, 0), 0, MostNumbers, 0, anyType,
            out _, out int bits, out nint count, out _, out nint* values);
        if (error != 0 || values == null) return [];
        nint[] numbers = bits == 32 ? new ReadOnlySpan<nint>(values, (int)count).ToArray() : [];
        XFree(values);
        return numbers;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int PassOver(nint display, nint error) => 0;

    private readonly record struct XineramaScreen(int Number, short X, short Y, short Width, short Height);

    [LibraryImport(X11)] private static partial nint XOpenDisplay(nint name);
    [LibraryImport(X11)] private static partial int XCloseDisplay(nint display);
    [LibraryImport(X11)] private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, nint, int> handler);
    [LibraryImport(X11)] private static partial nint XDefaultRootWindow(nint display);
    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfExists);
    [LibraryImport(X11)]
    private static partial int XGetWindowProperty(nint display, nint window, nint property, nint offset, nint length, int deletes,
        nint type, out nint actualType, out int format, out nint count, out nint bytesAfter, out nint* value);
    [LibraryImport(X11)] private static partial int XFree(void* data);
    [LibraryImport(Xinerama)] private static partial XineramaScreen* XineramaQueryScreens(nint display, out int count);
}
