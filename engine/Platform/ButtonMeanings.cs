using System.Runtime.InteropServices;

namespace Kestrune.Engine;

/// <summary>
/// What the buttons of each X11 device stand for: a left-handed player may have swapped them. They are asked for once, since each question
/// to the server makes a stroke later.
/// </summary>
/// <param name="firstEvent">Where the input extension begins to number its events.</param>
internal sealed unsafe partial class ButtonMeanings(nint display, nint window, int firstEvent)
{
    private const int Most = byte.MaxValue, DeviceMappingNotify = 11;

    private readonly Dictionary<int, byte[]> _meanings = [];

    /// <returns>0 for a button that is switched off.</returns>
    public int Of(int button, int device)
    {
        if (!_meanings.TryGetValue(device, out byte[]? meanings)) _meanings.Add(device, meanings = Ask(device));
        return meanings[button];
    }

    /// <summary>To be called when the server tells of any change.</summary>
    public void Forget() => _meanings.Clear();

    private byte[] Ask(int device)
    {
        byte[] meanings = [.. Enumerable.Range(0, Most + 1).Select(button => (byte)button)];
        nint changes = (nint)device << 8 | (nint)(firstEvent + DeviceMappingNotify), id = device;
        XSelectExtensionEvent(display, window, &changes, 1);
        fixed (byte* first = &meanings[1]) XGetDeviceButtonMapping(display, &id, first, Most);
        return meanings;
    }

    private const string Xi = "libXi.so.6";

    [LibraryImport(Xi)] private static partial int XSelectExtensionEvent(nint display, nint window, nint* classes, int count);

    /// <param name="device">A record that begins with the device's number, of which no more is read.</param>
    [LibraryImport(Xi)] private static partial int XGetDeviceButtonMapping(nint display, nint* device, byte* meanings, uint count);
}
