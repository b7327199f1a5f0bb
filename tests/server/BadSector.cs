using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Kestrune.Tests.Server;

/// <summary>
/// While it lives, the database meets a failure where it reads this part of a file, as on a disk with a bad sector. Like the disk, it
/// gives such a place up for another once it is written again.
/// </summary>
internal sealed class BadSector : IDisposable
{
    /// <summary>Where a `sqlite3_vfs` keeps the function that replaces one of its system calls.</summary>
    private const int SetSystemCall = 144;

    private const int StatusSize = 256, NumberInStatus = 8;
    private const int InputOutputError = 5;

    // The database keeps their pointers.
    private static readonly Transfer Reading = ReadOrFail, Writing = WriteAndHeal;

    private static BadSector? _current;

    /// <summary>The file keeps it under another name, and a new one under its old name has another.</summary>
    private readonly long _file;
    private readonly long _start, _end;

    public BadSector(string path, long start, int length)
    {
        using (SafeFileHandle handle = File.OpenHandle(path)) _file = NumberOf((int)handle.DangerousGetHandle());
        (_start, _end) = (start, start + length);
        _current = this;
        Replace("pread", Marshal.GetFunctionPointerForDelegate(Reading));
        Replace("pwrite", Marshal.GetFunctionPointerForDelegate(Writing));
    }

    private delegate nint Transfer(int file, nint buffer, nint count, long offset);

    private delegate int Set(nint vfs, [MarshalAs(UnmanagedType.LPUTF8Str)] string name, nint call);

    public void Dispose()
    {
        Replace("pread", 0);
        Replace("pwrite", 0);
        _current = null;
    }

    private static void Replace(string name, nint call)
    {
        nint vfs = FindVfs(null);
        Assert.Equal(0, Marshal.GetDelegateForFunctionPointer<Set>(Marshal.ReadIntPtr(vfs, SetSystemCall))(vfs, name, call));
    }

    private static nint ReadOrFail(int file, nint buffer, nint count, long offset)
    {
        if (!IsHit(file, count, offset)) return ReadFile(file, buffer, count, offset);
        Marshal.SetLastSystemError(InputOutputError);
        return -1;
    }

    private static nint WriteAndHeal(int file, nint buffer, nint count, long offset)
    {
        if (IsHit(file, count, offset)) _current = null;
        return WriteFile(file, buffer, count, offset);
    }

    private static bool IsHit(int file, nint count, long offset) =>
        _current is { } bad && offset < bad._end && offset + count > bad._start && NumberOf(file) == bad._file;

    private static long NumberOf(int file)
    {
        byte[] status = new byte[StatusSize];
        Assert.Equal(0, GetStatus(file, status));
        return BitConverter.ToInt64(status, NumberInStatus);
    }

    [DllImport("e_sqlite3", EntryPoint = "sqlite3_vfs_find")]
    private static extern nint FindVfs(string? name);

    [DllImport("libc", EntryPoint = "pread64")]
    private static extern nint ReadFile(int file, nint buffer, nint count, long offset);

    [DllImport("libc", EntryPoint = "pwrite64")]
    private static extern nint WriteFile(int file, nint buffer, nint count, long offset);

    [DllImport("libc", EntryPoint = "fstat")]
    private static extern int GetStatus(int file, byte[] status);
}
