namespace Kestrune.Server;

/// <summary>Where a player stood when his season ended.</summary>
/// <param name="Division">The one in which it was played.</param>
internal sealed record SeasonResult(int Division, int Rank, int Score);
