namespace Kestrune.Engine;

/// <summary>No window can be opened here; the message says why.</summary>
public sealed class NoDisplayException(string message) : InvalidOperationException(message);
