namespace Kestrune.Client;

/// <summary>The character menu's trait page.</summary>
public sealed class TraitsUIView : PendingView;
