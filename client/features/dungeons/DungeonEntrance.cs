namespace Kestrune.Client;

/// <summary>The dungeon panel of the main screen.</summary>
public sealed class DungeonEntrance : UIParts
{
    public void ShowView() => GameObject.SetActive(true);
    public void HideView() => GameObject.SetActive(false);
}
