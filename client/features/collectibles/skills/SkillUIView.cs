namespace Kestrune.Client;

/// <summary>The skill page.</summary>
public sealed class SkillUIView : PendingView;
