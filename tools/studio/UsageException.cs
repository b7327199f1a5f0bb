namespace Kestrune.Studio;

/// <summary>The command can't be carried out as it was given; the message says why.</summary>
internal sealed class UsageException(string message) : Exception(message);
