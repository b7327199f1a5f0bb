using MessagePack;

namespace Kestrune.Data;

/// <summary>Seasons of the battle pass.</summary>
[MessagePackObject(true)]
public sealed class BattlePassThemeConfig : IConfig
{
    public int TypeId;
    public int ActivityType;  // season theme
    public string? Name;
    public string? ItemShow;  // nothing reads it
    public string? CharacterShow;  // the figure in the window's head
    public string ExpImage;   // sprite key
    public string Background;  // the picture in the head of its windows
    public string? TitleImage;  // nothing reads it

    public int GetKey() => TypeId;
}

public sealed class BattlePassThemeConfigTable : BaseConfigTable<BattlePassThemeConfigTable, BattlePassThemeConfig>
{
    public BattlePassThemeConfig? GetConfigByActivity(int activity) => Rows.FirstOrDefault(row => row.ActivityType == activity);
}
