namespace Kestrune.Server;

/// <summary>The machine's date lies beyond what the protocol's 32 bits of seconds can tell.</summary>
public sealed class WrongClockException(DateTimeOffset now)
    : Exception($"This machine's date, {now:yyyy-MM-dd}, is too far ahead to play by: set its clock.");
