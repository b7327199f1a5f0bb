namespace Kestrune.Client;

/// <summary>The player's settings.</summary>
public sealed class GameSettingMgr : BaseMgr<GameSettingMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }

    public void ExitGame() => MainLoop.Quit();
}
