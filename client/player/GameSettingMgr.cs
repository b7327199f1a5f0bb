namespace Kestrune.Client;

/// <summary>Switches that this machine remembers: one for whoever plays on it, and one for each player.</summary>
public sealed class GameSettingMgr : BaseMgr<GameSettingMgr>
{
    private const string ShakeKey = "IsOnShake";

    /// <summary>Under which earlier versions kept one for all players.</summary>
    private const string OldAutoSkillKey = "IsAutoSkill";

    /// <summary>Whether the screen may shake.</summary>
    public bool IsOnShake { get; private set; }

    /// <summary>Whether the player's skills cast themselves.</summary>
    public bool IsAutoSkill => PlayerPrefs.GetInt(AutoSkillKey, PlayerPrefs.GetInt(OldAutoSkillKey)) == 1;

    private static string AutoSkillKey => PlayerMgr.Ins.KeyOf(OldAutoSkillKey);

    public override void InitData() => IsOnShake = PlayerPrefs.GetInt(ShakeKey, 1) == 1;

    public override void AddEvent() => Listen(EventID.ROLE_ENTER_GAME, OnEnterGame);

    /// <summary>Nothing here is only the last player's.</summary>
    public override void ResetData() { }

    /// <summary>A player who has no place for a skill yet cannot have them cast.</summary>
    private void OnEnterGame()
    {
        if (SkillMgr.Ins.IsSlotLock(0)) SetAutoSkill(false);
    }

    public void SetAutoSkill(bool isOn)
    {
        PlayerPrefs.SetInt(AutoSkillKey, isOn ? 1 : 0);
        EventDispatcher.TriggerEvent(EventID.SKILL_AUTO_STATE, isOn);
    }

    public void SetShake(bool isOn)
    {
        IsOnShake = isOn;
        PlayerPrefs.SetInt(ShakeKey, isOn ? 1 : 0);
    }

    public void ExitGame() => MainLoop.Quit();
}
