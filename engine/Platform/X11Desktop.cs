using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>What an X11 desktop tells of its screens, panels and title bars. The window library passes none of it on.</summary>
internal static unsafe partial class X11Desktop
{
    private const string Xinerama = "libXinerama.so.1";

    /// <summary>The room around this program's window; null where nobody tells.</summary>
    /// <param name="screen">Where the window is, as the library knows it: without the scale at which it is shown.</param>
    public static DesktopRoom? RoomOn(SKRectI screen)
    {
        nint display = 0;
        try
        {
            if (!OperatingSystem.IsLinux() || (display = X11.Open()) == 0) return null;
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
            if (display != 0) X11.Close(display);
        }
    }

    private static SKRectI[] Screens(nint display)
    {
        XineramaScreen* screens = XineramaQueryScreens(display, out int count);
        var areas = new SKRectI[count];
        for (int i = 0; i < count; i++) areas[i] = SKRectI.Create(screens[i].X, screens[i].Y, screens[i].Width, screens[i].Height);
        if (screens != null) X11.Free(screens);
        return areas;
    }

    private static SKRectI FreeOf(SKRectI screen, nint display, string areas)
    {
        SKRectI free = X11.Read(display, X11.Root(display), areas).Chunk(4).Where(area => area.Length == 4)
            .Select(area => SKRectI.Intersect(screen, SKRectI.Create((int)area[0], (int)area[1], (int)area[2], (int)area[3])))
            .DefaultIfEmpty().MaxBy(area => area.Width * area.Height);
        return free is { Width: > 0, Height: > 0 } ? free : screen;
    }

    /// <summary>Null when no window manager has taken the window: what an earlier one told of the panels is still to be read then.</summary>
    private static SKRectI? FrameOfOurs(nint display)
    {
        foreach (nint window in X11.Read(display, X11.Root(display), "_NET_CLIENT_LIST"))
        {
            if (X11.Read(display, window, "_NET_WM_PID") is not [var owner] || owner != Environment.ProcessId) continue;
            return X11.Read(display, window, "_NET_FRAME_EXTENTS") is [var left, var right, var top, var bottom]
                ? new((int)left, (int)top, (int)right, (int)bottom) : default(SKRectI);
        }
        return null;
    }

    private readonly record struct XineramaScreen(int Number, short X, short Y, short Width, short Height);

    [LibraryImport(Xinerama)] private static partial XineramaScreen* XineramaQueryScreens(nint display, out int count);
}
