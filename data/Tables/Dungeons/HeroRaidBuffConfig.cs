using MessagePack;

namespace Kestrune.Data;

/// <summary>What a team's size gives in the hero raid.</summary>
[MessagePackObject(true)]
public sealed class HeroRaidBuffConfig : IConfig
{
    public int TypeId;     // heroes in the team, 1 to 9
    public int HasBuff;    // 1: it gives something
    public string? Image;  // sprite key
    public string? Desc;
    public int Attr;
    public int AttrBonus;

    public int GetKey() => TypeId;
}

public sealed class HeroRaidBuffConfigTable : BaseConfigTable<HeroRaidBuffConfigTable, HeroRaidBuffConfig>;
