using MessagePack;

namespace Kestrune.Data;

/// <summary>The heroes.</summary>
[MessagePackObject(true)]
public sealed class HeroListConfig : IConfig
{
    [RefersTo<ItemConfig>] public int TypeId;  // hero id, also the hero's item id
    public string HeroName;
    public int MaxLevel;
    public int skillUnlockLevel;   // hero level from which the skill can be used
    public int SkillId;
    public string skillName;
    public string skillDesrcription;
    public int AtkType;            // 0 melee, 1 shots, 2 thunder, else no attack
    public int DmgTime;            // moment of the hit in the attack, 1/10000 s
    public int ShootType;          // path of a shot: 1 arc, 2 straight
    public int IsSpin;             // spin speed of a shot
    public string? BulletResc;     // template of a shot
    public string? BulletHitResc;  // template of its hit
    [RefersTo<AudioConfig>] public int BulletShootSFX;
    [RefersTo<AudioConfig>] public int BulletHitSFX;
    public string heroresource;    // template of the figure in battle
    public string HeroImage;       // sprite key
    public string SkillIcon;       // sprite key
    public string PromotionIcon;   // sprite key
    [RefersTo<StarTypeConfig>] public int StarMineType;
    public string HeroUISpine;     // template of the figure in views
    public string HeroObtain;      // "1_300": bought for 300 diamonds; in front stands a HeroSource

    public int GetKey() => TypeId;
}

public sealed class HeroListConfigTable : BaseConfigTable<HeroListConfigTable, HeroListConfig>
{
    /// <summary>The order of the roster, which is that of the pack.</summary>
    public List<int> AllHeroIds { get; } = [];

    /// <summary>Where a hero comes from, and his price if that is <see cref="HeroSource.Diamonds"/>.</summary>
    public (HeroSource Source, int Value) GetObtain(int heroId) =>
        PairText.Read(Find(heroId)?.HeroObtain) is var (source, value) ? ((HeroSource)source, value) : default;

    protected override void OnAddConfig(HeroListConfig config) => AllHeroIds.Add(config.TypeId);
}
