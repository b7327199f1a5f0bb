namespace Kestrune.Client;

/// <summary>The character menu's hero page.</summary>
public sealed class HeroUIView : PendingView;
