using MessagePack;

namespace Kestrune.Data;

/// <summary>Experience of the hero levels.</summary>
[MessagePackObject(true)]
public sealed class HeroLevelConfig : IConfig
{
    public int TypeId;  // hero level
    public int Exp;     // to the next level

    public int GetKey() => TypeId;
}

public sealed class HeroLevelConfigTable : BaseConfigTable<HeroLevelConfigTable, HeroLevelConfig>;
