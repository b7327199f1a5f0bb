using MessagePack;

namespace Kestrune.Data;

/// <summary>Price of strengthening a necklace, and what taking it apart yields.</summary>
[MessagePackObject(true)]
public sealed class NecklacePowderConfig : IConfig
{
    public int TypeId;       // 30000 + grade * 100 + level
    [RefersTo<GradeConfig>] public int grade;
    public int level;        // strengthening, 0 for none
    public int EnhanceCost;  // necklace powder to the next level
    public int Dismantle;    // necklace powder it yields

    public int GetKey() => TypeId;
}

public sealed class NecklacePowderConfigTable : BaseConfigTable<NecklacePowderConfigTable, NecklacePowderConfig>;
