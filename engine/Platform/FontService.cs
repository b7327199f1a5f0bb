using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>
/// Linux's own search for fonts (fontconfig), which knows every folder where they lie. The drawing library looks into a single one.
/// </summary>
internal static partial class FontService
{
    private const string Library = "libfontconfig.so.1";

    /// <param name="pattern">In the service's words: "Family,Family:bold:charset=4e2d".</param>
    /// <returns>The nearest face there is, however far; null where there is no such service.</returns>
    public static SKTypeface? Match(string pattern)
    {
        if (!OperatingSystem.IsLinux()) return null;
        try
        {
            nint wanted = FcNameParse(pattern);
            FcConfigSubstitute(0, wanted, 0);
            FcDefaultSubstitute(wanted);
            nint found = FcFontMatch(0, wanted, out _);
            FcPatternDestroy(wanted);
            if (found == 0) return null;
            SKTypeface? face = FcPatternGetString(found, "file", 0, out nint file) == 0 && FcPatternGetInteger(found, "index", 0, out int index) == 0
                ? SKTypeface.FromFile(Marshal.PtrToStringUTF8(file), index) : null;
            FcPatternDestroy(found);
            return face;
        }
        catch (DllNotFoundException)
        {
            return null;
        }
    }

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint FcNameParse(string name);

    [LibraryImport(Library)]
    private static partial int FcConfigSubstitute(nint config, nint pattern, int kind);

    [LibraryImport(Library)]
    private static partial void FcDefaultSubstitute(nint pattern);

    [LibraryImport(Library)]
    private static partial nint FcFontMatch(nint config, nint pattern, out int result);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int FcPatternGetString(nint pattern, string property, int n, out nint value);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int FcPatternGetInteger(nint pattern, string property, int n, out int value);

    [LibraryImport(Library)]
    private static partial void FcPatternDestroy(nint pattern);
}
