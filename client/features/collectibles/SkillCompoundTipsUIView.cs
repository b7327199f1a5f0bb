namespace Kestrune.Client;

/// <summary>What merges have made.</summary>
public sealed class SkillCompoundTipsUIView : PendingView;
