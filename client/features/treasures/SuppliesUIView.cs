namespace Kestrune.Client;

/// <summary>The character menu's supplies page.</summary>
public sealed class SuppliesUIView : PendingView;
