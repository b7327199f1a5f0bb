namespace Kestrune.Client;

/// <summary>A name that this machine keeps for the player. The server's own name for him is what others see.</summary>
public sealed class PersonalMgr : BaseMgr<PersonalMgr>
{
    public string PlayerName { get; private set; } = "";

    public override void InitData() => PlayerName = PlayerPrefs.GetString("PlayerName", "路人1号");
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
