namespace Kestrune.Client;

/// <summary>The page of the hero tab.</summary>
public sealed class HeroMenuUIView : PendingView;
