using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Kestrune.Engine;

/// <summary>
/// Questions to the X11 server that the window library does not ask. Without <see cref="Library"/> they throw a
/// <see cref="DllNotFoundException"/>.
/// </summary>
internal static unsafe partial class X11
{
    public const string Library = "libX11.so.6";

    private const int MostNumbers = 4096;

    /// <summary>A connection of one's own, for one thread; 0 where there is no server.</summary>
    public static nint Open()
    {
        // A window of another program may be gone before we ask for it. By default such an error ends the program.
        XSetErrorHandler(&PassOver);
        return XOpenDisplay(0);
    }

    /// <summary>The numbers that a window, or the root for the whole desktop, bears under this name.</summary>
    public static nint[] Read(nint display, nint window, nint property)
    {
        const nint anyType = 0;
        int error = XGetWindowProperty(
            display, window, property, 0, MostNumbers, 0, anyType, out _, out int bits, out nint count, out _, out nint* values);
        if (error != 0 || values == null) return [];
        nint[] numbers = bits == 32 ? new ReadOnlySpan<nint>(values, (int)count).ToArray() : [];
        Free(values);
        return numbers;
    }

    public static nint[] Read(nint display, nint window, string property) => Read(display, window, Name(display, property));

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int PassOver(nint display, nint error) => 0;

    /// <summary>The number of a name; to be kept by whoever asks often.</summary>
    public static nint Name(nint display, string name) => XInternAtom(display, name, 0);

    [LibraryImport(Library, EntryPoint = "XDefaultRootWindow")] public static partial nint Root(nint display);
    [LibraryImport(Library, EntryPoint = "XCloseDisplay")] public static partial int Close(nint display);
    [LibraryImport(Library, EntryPoint = "XFree")] public static partial int Free(void* data);

    [LibraryImport(Library)] private static partial nint XOpenDisplay(nint name);
    [LibraryImport(Library)] private static partial nint XSetErrorHandler(delegate* unmanaged[Cdecl]<nint, nint, int> handler);
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfExists);
    [LibraryImport(Library)]
    private static partial int XGetWindowProperty(nint display, nint window, nint property, nint offset, nint length, int deletes,
        nint type, out nint actualType, out int format, out nint count, out nint bytesAfter, out nint* value);
}
