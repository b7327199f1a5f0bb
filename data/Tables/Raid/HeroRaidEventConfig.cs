using MessagePack;

namespace Kestrune.Data;

/// <summary>Events among which the player chooses in the hero raid.</summary>
[MessagePackObject(true)]
public sealed class HeroRaidEventConfig : IConfig
{
    public int TypeId;
    public int GroupId;
    public int EventType;         // 1 strengthens the heroes, 2 the necklace to be won
    public int Quality;           // frame of the card, 1 or 2
    public string? Desc;
    public int AttrReward;        // attribute id, or 38: the necklace's grade rises
    public int AttrRewardValue;
    public int AttrRewardFactor;  // growth of that value
    [RefersTo<HeroRaidBattleConfig>] public List<int> Battle;  // one of these

    public int GetKey() => TypeId;

    public int AmountAt(int step) => AttrRewardValue + AttrRewardFactor * step;

    public string? FindFault() => Battle is { Count: > 0 } ? null : "needs a Battle";
}

public sealed class HeroRaidEventConfigTable : BaseConfigTable<HeroRaidEventConfigTable, HeroRaidEventConfig>;
