namespace Kestrune.Client;

/// <summary>The main screen's panel of game modes.</summary>
public sealed class GameModeEntrance : UIParts
{
    public void Init() { }
    public void ShowView() => GameObject.SetActive(true);
    public void HideView() => GameObject.SetActive(false);
}
