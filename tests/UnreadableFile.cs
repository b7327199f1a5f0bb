namespace Kestrune.Tests;

/// <summary>While it lives, the disk does not give this file back; afterwards it is as it was.</summary>
internal sealed class UnreadableFile : IDisposable
{
    private readonly string _path, _real;

    public UnreadableFile(string path)
    {
        (_path, _real) = (path, path + ".real");
        File.Move(path, _real);
        File.CreateSymbolicLink(path, "/proc/self/mem");  // its first byte can never be read
    }

    public void Dispose()
    {
        // Somebody may have set it aside meanwhile, and have written another one.
        if (new FileInfo(_path) is { LinkTarget: not null }) File.Move(_real, _path, overwrite: true);
        else File.Delete(_real);
    }
}
