namespace Kestrune.Server;

/// <summary>Somebody in the store whose token is gone.</summary>
/// <param name="LastDay">When he last played.</param>
public sealed record UnclaimedPlayer(long Id, string Name, DateTime LastDay);
