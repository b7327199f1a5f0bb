namespace Kestrune.Client;

/// <summary>The pit.</summary>
public sealed class MinePitUIView : PendingView;
