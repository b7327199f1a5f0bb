namespace Kestrune.Client;

/// <summary>Switches that the player sets and this machine remembers.</summary>
public sealed class GameSettingMgr : BaseMgr<GameSettingMgr>
{
    private const string ShakeKey = "IsOnShake", AutoSkillKey = "IsAutoSkill";

    /// <summary>Whether the screen may shake.</summary>
    public bool IsOnShake { get; private set; }

    /// <summary>Whether skills cast themselves.</summary>
    public bool IsAutoSkill { get; private set; }

    public override void InitData()
    {
        IsOnShake = PlayerPrefs.GetInt(ShakeKey, 1) == 1;
        IsAutoSkill = PlayerPrefs.GetInt(AutoSkillKey, 0) == 1;
    }

    public override void AddEvent() => Listen(EventID.ROLE_ENTER_GAME, OnEnterGame);

    /// <summary>These belong to the machine, not to who plays on it.</summary>
    public override void ResetData() { }

    /// <summary>A player who has no place for a skill yet cannot have them cast.</summary>
    private void OnEnterGame()
    {
        if (SkillMgr.Ins.IsSlotLock(0)) SetAutoSkill(false);
    }

    public void SetAutoSkill(bool isOn)
    {
        IsAutoSkill = isOn;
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
