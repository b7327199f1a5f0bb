namespace Kestrune.Client;

/// <summary>The star mine.</summary>
public sealed class StarMMainUIView : PendingView;
