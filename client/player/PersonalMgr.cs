namespace Kestrune.Client;

/// <summary>The name that this machine keeps for a player whom the server has not named.</summary>
public sealed class PersonalMgr : BaseMgr<PersonalMgr>
{
    public string PlayerName { get; private set; } = "";

    public override void InitData() => PlayerName = PlayerPrefs.GetString("PlayerName", "路人1号");

    public override void AddEvent() { }

    public override void ResetData() { }
}
