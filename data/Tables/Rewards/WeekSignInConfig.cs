using MessagePack;

namespace Kestrune.Data;

/// <summary>Rewards for coming back, day by day.</summary>
[MessagePackObject(true)]
public sealed class WeekSignInConfig : IConfig
{
    public int TypeId;  // day, 1 to 7
    [RefersTo<ItemConfig>] public int ItemID;
    public int Value;

    public int GetKey() => TypeId;
}

public sealed class WeekSignInConfigTable : BaseConfigTable<WeekSignInConfigTable, WeekSignInConfig>;
