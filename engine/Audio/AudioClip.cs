namespace Kestrune.Engine;

/// <summary>A sound that can be played: the file that stands behind a key.</summary>
public sealed record AudioClip(string Path);
