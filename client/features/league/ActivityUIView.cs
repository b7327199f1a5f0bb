namespace Kestrune.Client;

/// <summary>The way into the league.</summary>
public sealed class ActivityUIView : PendingView;
