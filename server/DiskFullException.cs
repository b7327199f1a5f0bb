using Microsoft.Data.Sqlite;

namespace Kestrune.Server;

/// <summary>The players' disk has no room to start with.</summary>
public sealed class DiskFullException(string folder, Exception cause) : IOException($"The disk of {folder} is full: {cause.Message}", cause)
{
    // What the systems answer to a program that writes, and the database where it finds no room beside its file.
    private const int NoSpaceOnUnix = 28, NoSpaceOnWindows = unchecked((int)0x80070070), NoSpaceForIndex = 4874;

    internal static bool Explains(Exception failure) =>
        failure is SqliteException { SqliteErrorCode: StoreFile.Full } or SqliteException { SqliteExtendedErrorCode: NoSpaceForIndex } or
            IOException { HResult: NoSpaceOnUnix or NoSpaceOnWindows };
}
