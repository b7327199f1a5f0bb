namespace Kestrune.Client;

/// <summary>What a link in a description stands for.</summary>
public sealed class ItemViewUIView : PendingView;
