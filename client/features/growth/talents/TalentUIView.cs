namespace Kestrune.Client;

/// <summary>The character menu's talent page.</summary>
public sealed class TalentUIView : PendingView;
