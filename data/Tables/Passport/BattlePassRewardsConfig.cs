using MessagePack;

namespace Kestrune.Data;

/// <summary>Rewards on the ladder of the battle pass.</summary>
[MessagePackObject(true)]
public sealed class BattlePassRewardsConfig : IConfig
{
    public int TypeId;
    public int ActivityType;     // season theme
    public int BattlePassType;   // 1 free, 2 bought
    public int Level;
    [RefersTo<ItemConfig>] public string Reward;  // "item_count"
    public string QualityImage;  // sprite key of the frame

    public int GetKey() => TypeId;
}

public sealed class BattlePassRewardsConfigTable : BaseConfigTable<BattlePassRewardsConfigTable, BattlePassRewardsConfig>
{
    public const int FreeTrack = 1, BoughtTrack = 2;

    /// <summary>Over all themes.</summary>
    public int GetMaxLevel() => Rows.Select(row => row.Level).DefaultIfEmpty().Max();

    /// <summary>The theme's own reward, or else that of any theme.</summary>
    public BattlePassRewardsConfig? GetConfigByLevelAndType(int level, int type, int activity)
    {
        var ofAnyTheme = Rows.Where(row => row.Level == level && row.BattlePassType == type);
        return ofAnyTheme.FirstOrDefault(row => activity != 0 && row.ActivityType == activity) ?? ofAnyTheme.FirstOrDefault();
    }
}
