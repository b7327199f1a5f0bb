namespace Kestrune.Client;

/// <summary>The blessings.</summary>
public sealed class BenedictionUIView : PendingView;
