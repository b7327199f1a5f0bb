using MessagePack;

namespace Kestrune.Data;

/// <summary>Effects that a hero gives from some level on.</summary>
[MessagePackObject(true)]
public sealed class HeroOwnedConfig : IConfig
{
    [RefersTo<HeroListConfig>(DropDigits = 3)] public int TypeId;  // hero id and three digits of level
    [RefersTo<AttributeDescConfig>] public int attr;
    public int AttrVal;
    public string icon;  // sprite key

    public int GetKey() => TypeId;
}

public sealed class HeroOwnedConfigTable : BaseConfigTable<HeroOwnedConfigTable, HeroOwnedConfig>;
