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

public sealed class BattlePassRewardsConfigTable : BaseConfigTable<BattlePassRewardsConfigTable, BattlePassRewardsConfig>;
