namespace Kestrune.Client;

/// <summary>A merge: the item that was merged away, the one obtained, and how many of that.</summary>
public sealed record ItemCompoundBean(int OrgItemId, int TarItemId, int TarCount);
