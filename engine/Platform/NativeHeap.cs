using System.Runtime.InteropServices;

namespace Kestrune.Engine;

/// <summary>
/// Left alone, the usual C library of Linux keeps for each thread as much memory as its largest pictures ever took. Elsewhere
/// these calls do nothing.
/// </summary>
internal static class NativeHeap
{
    private const string Library = "libc.so.6";
    private const int MapThresholdOption = -3, LargeBlock = 128 << 10;

    private static readonly bool _isThere = NativeLibrary.TryLoad(Library, out _);

    /// <summary>From now on a large block goes back to the system as soon as it is freed.</summary>
    public static void ReturnLargeBlocks()
    {
        if (_isThere) _ = SetOption(MapThresholdOption, LargeBlock);
    }

    /// <summary>Gives back what lies free between the small blocks.</summary>
    public static void Trim()
    {
        if (_isThere) _ = TrimTo(0);
    }

    [DllImport(Library, EntryPoint = "mallopt")]
    private static extern int SetOption(int option, int value);

    [DllImport(Library, EntryPoint = "malloc_trim")]
    private static extern int TrimTo(nuint kept);
}
