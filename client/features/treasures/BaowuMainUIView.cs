namespace Kestrune.Client;

/// <summary>The treasures that are worn.</summary>
public sealed class BaowuMainUIView : PendingView;
