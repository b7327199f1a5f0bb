namespace Kestrune.Client;

/// <summary>The collection.</summary>
public sealed class CollectionUIView : PendingView;
