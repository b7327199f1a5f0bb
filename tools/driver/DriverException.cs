namespace Kestrune.Driver;

/// <summary>A player could not have done this, or what he waits for does not come.</summary>
public sealed class DriverException(string message) : Exception(message);
