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
    public int Attr;       // an item on top of a full run's reward, or 38: grades with which the necklace begins
    public int AttrBonus;

    public int GetKey() => TypeId;

    public string? FindFault() => HasBuff != 1 || TypeId is 2 or 5 or 7 ? null : "the team's bar has marks only at 2, 5 and 7";
}

public sealed class HeroRaidBuffConfigTable : BaseConfigTable<HeroRaidBuffConfigTable, HeroRaidBuffConfig>;
