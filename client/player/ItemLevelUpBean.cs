namespace Kestrune.Client;

/// <summary>One item's level before and after a batch of level-ups.</summary>
public sealed record ItemLevelUpBean(int ItemId, int OldLevel, int NewLevel);
