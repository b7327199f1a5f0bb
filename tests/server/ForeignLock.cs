using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Kestrune.Tests.Server;

/// <summary>Holds the lock that another program holds while it has a database open. This process's own ones never stop it.</summary>
internal sealed class ForeignLock : IDisposable
{
    private const int SetLockOfOpenFile = 37;

    private readonly SafeFileHandle _file;

    public ForeignLock(string path)
    {
        _file = File.OpenHandle(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        Assert.Equal(0, Control((int)_file.DangerousGetHandle(), SetLockOfOpenFile, new Range(0, 0, 0x40000002, 510, 0)));
    }

    public void Dispose() => _file.Dispose();

    [DllImport("libc", EntryPoint = "fcntl")]
    private static extern int Control(int file, int command, in Range range);

    /// <summary>As the system has it. Type 0 is shared, and origin 0 the file's start.</summary>
    private readonly record struct Range(short Type, short Origin, long Start, long Length, int Process);
}
