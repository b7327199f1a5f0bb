using System.Text;
using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>
/// How many saves were answered, in a small file beside the database. A journal that lost its end looks like that of a program which
/// was killed earlier; only this tells that something is gone. It needs no flush, and where it can't be kept, nothing else is lost.
/// </summary>
internal sealed class AnsweredSaves(string path)
{
    public void Keep(long count)
    {
        try
        {
            using var file = File.OpenHandle(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.ReadWrite);
            RandomAccess.Write(file, Encoding.ASCII.GetBytes(LineOf(count)), 0);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
    }

    /// <returns>0 when nobody knows.</returns>
    public long Read()
    {
        try
        {
            string line = File.Exists(path) ? File.ReadAllText(path) : "";
            return long.TryParse(line.Split(' ')[0], out long count) && line == LineOf(count) ? count : 0;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return 0;
        }
    }

    /// <summary>Always of the same length, so that a new one covers the old one.</summary>
    private static string LineOf(long count) => $"{count:D12} {Checksum.Of($"{count}"):X16}";
}
