namespace Kestrune.Client;

/// <summary>The player's settings.</summary>
public sealed class GameSettingMgr : BaseMgr<GameSettingMgr>
{
    private const string ShakeKey = "IsOnShake";

    /// <summary>The fight may shake the screen.</summary>
    public bool IsOnShake { get; private set; }

    public override void InitData() => IsOnShake = PlayerPrefs.GetInt(ShakeKey, 1) == 1;

    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }

    public void SetShake(bool isOn)
    {
        IsOnShake = isOn;
        PlayerPrefs.SetInt(ShakeKey, isOn ? 1 : 0);
    }

    public void ExitGame() => MainLoop.Quit();
}
