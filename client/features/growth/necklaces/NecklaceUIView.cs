namespace Kestrune.Client;

/// <summary>The necklace window.</summary>
public sealed class NecklaceUIView : PendingView;
