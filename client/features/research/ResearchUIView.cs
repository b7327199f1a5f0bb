namespace Kestrune.Client;

/// <summary>The research tree.</summary>
public sealed class ResearchUIView : PendingView;
