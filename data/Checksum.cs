using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Kestrune.Data;

/// <summary>Is kept beside stored texts and tells later whether they are still what was written.</summary>
public static class Checksum
{
    public static long Of(params ReadOnlySpan<string> texts) =>
        BinaryPrimitives.ReadInt64LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', texts))));
}
