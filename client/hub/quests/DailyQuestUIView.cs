namespace Kestrune.Client;

/// <summary>The quests of the day.</summary>
public sealed class DailyQuestUIView : PendingView;
