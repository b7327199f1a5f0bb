using Kestrune.Data;

namespace Kestrune.Pack;

/// <summary>A row and the place where it is written.</summary>
public sealed record Row(IConfig Config, string File, int Line);
