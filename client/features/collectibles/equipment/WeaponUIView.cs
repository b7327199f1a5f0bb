namespace Kestrune.Client;

/// <summary>The weapons.</summary>
public sealed class WeaponUIView : PendingView;
