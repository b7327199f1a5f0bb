namespace Kestrune.Sound;

/// <summary>A few notes in a row on one patch, each held for <see cref="Length"/> seconds.</summary>
public sealed record Phrase(Patch Patch, Curve?[]? Pitches, Rhythm Rhythm, float Length, float Volume);
