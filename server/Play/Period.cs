namespace Kestrune.Server;

/// <summary>The time over which a count runs.</summary>
internal enum Period
{
    Life,
    Day,
    Week,
}
