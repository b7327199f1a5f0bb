using MessagePack;

namespace Kestrune.Data;

/// <summary>Levels of the hero raid.</summary>
[MessagePackObject(true)]
public sealed class HeroRaidConfig : IConfig
{
    public int TypeId;           // stage id
    [RefersTo<HeroRaidConfig>] public int NextStageId;
    public string? StageName;
    public string NormalAtk;     // common enemies of the first battle
    public int NormalAtkFactor;  // growth from battle to battle, per 10000
    public string NormalHp;
    public int NormalHpFactor;
    public string BossAtk;
    public int BossAtkFactor;
    public string BossHp;
    public int BossHpFactor;
    public int NecklaceLevel;    // level of the necklace that is won
    public string? ExtraReward;  // "item_count,..." for all layers; fewer pay their share
    public string? GradeUpRate;  // nothing reads it

    public int GetKey() => TypeId;
}

public sealed class HeroRaidConfigTable : BaseConfigTable<HeroRaidConfigTable, HeroRaidConfig>;
