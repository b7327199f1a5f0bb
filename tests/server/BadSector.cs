using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Kestrune.Tests.Server;

/// <summary>
/// While it lives, the database meets a failure where it reads this part of a file, as on a disk with a bad sector, and nobody else can
/// read the file at all. Like the disk, it gives such a place up for another once it is written again. Several may live at once.
/// </summary>
internal sealed class BadSector : IDisposable
{
    /// <summary>Where a `sqlite3_vfs` keeps the function that replaces one of its system calls.</summary>
    private const int SetSystemCall = 144;

    private const int StatusSize = 256, NumberInStatus = 8;
    private const int InputOutputError = 5;

    // The database keeps their pointers.
    private static readonly Transfer Reading = ReadOrFail, Writing = WriteAndHeal;

    private static readonly ConcurrentDictionary<BadSector, bool> All = [];

    /// <summary>The file keeps it under another name, and a new one under its old name has another.</summary>
    private readonly long _file;
    private readonly long _start, _end;
    private readonly int _every;
    private int _reads;

    /// <summary>The lock is what other readers meet.</summary>
    private readonly SafeFileHandle _lock;
    private readonly Timer? _timer;

    /// <param name="duration">None for one that lasts.</param>
    /// <param name="every">With more than 1 only each so many-th read of the database fails, and nobody else's.</param>
    public BadSector(string path, long start, long length, TimeSpan? duration = null, int every = 1)
    {
        _every = every;
        _lock = File.OpenHandle(path, FileMode.Open, FileAccess.Read, every == 1 ? FileShare.None : FileShare.ReadWrite);
        _file = NumberOf((int)_lock.DangerousGetHandle());
        (_start, _end) = (start, start + length);
        All[this] = true;
        Replace("pread", Marshal.GetFunctionPointerForDelegate(Reading));
        Replace("pwrite", Marshal.GetFunctionPointerForDelegate(Writing));
        if (duration is { } time) _timer = new Timer(_ => Heal(), null, time, Timeout.InfiniteTimeSpan);
    }

    private delegate nint Transfer(int file, nint buffer, nint count, long offset);

    private delegate int Set(nint vfs, [MarshalAs(UnmanagedType.LPUTF8Str)] string name, nint call);

    public void Dispose()
    {
        _timer?.Dispose();
        Heal();
        if (!All.IsEmpty) return;
        Replace("pread", 0);
        Replace("pwrite", 0);
    }

    private void Heal()
    {
        All.TryRemove(this, out _);
        _lock.Dispose();
    }

    private static void Replace(string name, nint call)
    {
        nint vfs = FindVfs(null);
        Assert.Equal(0, Marshal.GetDelegateForFunctionPointer<Set>(Marshal.ReadIntPtr(vfs, SetSystemCall))(vfs, name, call));
    }

    private static nint ReadOrFail(int file, nint buffer, nint count, long offset)
    {
        if (!FindHit(file, count, offset).Any(hit => Interlocked.Increment(ref hit._reads) % hit._every == 0))
            return ReadFile(file, buffer, count, offset);
        Marshal.SetLastSystemError(InputOutputError);
        return -1;
    }

    private static nint WriteAndHeal(int file, nint buffer, nint count, long offset)
    {
        foreach (BadSector hit in FindHit(file, count, offset)) hit.Heal();
        return WriteFile(file, buffer, count, offset);
    }

    private static IEnumerable<BadSector> FindHit(int file, nint count, long offset) =>
        All.Keys.Where(bad => offset < bad._end && offset + count > bad._start && NumberOf(file) == bad._file);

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
