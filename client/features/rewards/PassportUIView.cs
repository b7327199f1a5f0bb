namespace Kestrune.Client;

/// <summary>The battle pass.</summary>
public sealed class PassportUIView : PendingView;
