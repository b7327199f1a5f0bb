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

public sealed class WeekSignInConfigTable : BaseConfigTable<WeekSignInConfigTable, WeekSignInConfig>
{
    public const int Days = 7;

    /// <summary>The status of a day, as the server tells it.</summary>
    public const int Later = 0, Due = 1, Taken = 2;
}
