namespace Kestrune.Client;

/// <summary>The page of the companion tab.</summary>
public sealed class CompanionUIView : PendingView;
