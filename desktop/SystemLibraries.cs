using System.Runtime.InteropServices;

namespace Kestrune.Desktop;

/// <summary>What the program needs of a Linux system. Where it is missing, native code ends the process without a sensible word.</summary>
internal static class SystemLibraries
{
    /// <summary>Any of the files will do; the first is the one to look for.</summary>
    private static readonly (string Package, string[] Files)[] _needed =
    [
        ("libx11-6", ["libX11.so.6"]),
        ("libgl1", ["libGL.so.1", "libGLX.so.0"]),
        ("libssl3", ["libssl.so.3", "libssl.so.1.1"]),
    ];

    /// <summary>A sentence for the player; null when all is there.</summary>
    public static string? Complaint()
    {
        if (!OperatingSystem.IsLinux()) return null;
        var missing = _needed.Where(library => !library.Files.Any(file => NativeLibrary.TryLoad(file, out _))).ToArray();
        return missing.Length == 0 ? null
            : $"The game needs {string.Join(" and ", missing.Select(library => library.Files[0]))}, which this system lacks "
                + $"(on Debian and Ubuntu: apt-get install {string.Join(' ', missing.Select(library => library.Package))}).";
    }
}
