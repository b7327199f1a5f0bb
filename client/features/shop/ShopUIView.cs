namespace Kestrune.Client;

/// <summary>The page of the shop tab.</summary>
public sealed class ShopUIView : PendingView;
