namespace Kestrune.Client;

/// <summary>The lucky wheel.</summary>
public sealed class WheelUIView : PendingView;
