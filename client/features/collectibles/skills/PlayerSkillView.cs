namespace Kestrune.Client;

/// <summary>The battle's skill bar.</summary>
public sealed class PlayerSkillView : UIParts
{
    public void Init() { }
    public void ShowView() { }
    public void HideView() { }
}
