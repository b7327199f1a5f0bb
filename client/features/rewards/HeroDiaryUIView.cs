namespace Kestrune.Client;

/// <summary>The seven-day event.</summary>
public sealed class HeroDiaryUIView : PendingView;
