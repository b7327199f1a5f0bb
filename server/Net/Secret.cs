using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace Kestrune.Server;

/// <summary>Keys that nobody can guess, and how to compare them without telling how much was right.</summary>
internal static class Secret
{
    public static string New() => Base64Url.EncodeToString(RandomNumberGenerator.GetBytes(24));

    /// <summary>What is stored in place of a token. Tokens are long and random, so a plain hash cannot be reversed.</summary>
    public static byte[] Hash(string token) => SHA256.HashData(Encoding.UTF8.GetBytes(token));

    public static bool Matches(string? expected, string? given) =>
        !string.IsNullOrEmpty(expected) && given != null &&
        CryptographicOperations.FixedTimeEquals(Hash(expected), Hash(given));
}
