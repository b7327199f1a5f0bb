using MessagePack;

namespace Kestrune.Data;

/// <summary>Bonus of a blessing at a level.</summary>
[MessagePackObject(true)]
public sealed class BlessingLevelConfig : IConfig
{
    [RefersTo<BlessingListConfig>(DropDigits = 2, AddDigits = "00")] public int TypeId;  // blessing + level
    [RefersTo<AttributeDescConfig>] public int AttributeId;
    public int Value;   // per 10000
    public int During;  // seconds
    public int exp;     // to the next level, 0 at the top

    public int GetKey() => TypeId;
}

public sealed class BlessingLevelConfigTable : BaseConfigTable<BlessingLevelConfigTable, BlessingLevelConfig>
{
    public BlessingLevelConfig GetConfig(int blessingId, int level) => FindOrBelow(blessingId + level);
}
