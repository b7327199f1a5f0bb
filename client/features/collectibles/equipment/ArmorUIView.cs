namespace Kestrune.Client;

/// <summary>The armour.</summary>
public sealed class ArmorUIView : PendingView;
