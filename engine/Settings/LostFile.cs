namespace Kestrune.Engine;

/// <summary>A file that the disk does not give back: for a moment, or never again.</summary>
public static class LostFile
{
    private const int InputOutputError = 5;
    private const int CyclicRedundancy = unchecked((int)0x80070017), DeviceError = unchecked((int)0x8007045D);  // the same on Windows

    /// <summary>Rights, or another program that has it open, are no such failure: later it can be read again.</summary>
    public static bool IsMeantBy(Exception failure) =>
        failure is IOException { HResult: InputOutputError or CyclicRedundancy or DeviceError };
}
