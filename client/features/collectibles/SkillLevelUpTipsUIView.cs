namespace Kestrune.Client;

/// <summary>What has risen.</summary>
public sealed class SkillLevelUpTipsUIView : PendingView;
