namespace Kestrune.Client;

/// <summary>What the first payment brings.</summary>
public sealed class FirstPayRewardUIView : PendingView;
