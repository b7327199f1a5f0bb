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

    [IgnoreMember] public int UnlockLevel => LevelKey.LevelOf(TypeId);

    public int GetKey() => TypeId;
}

public sealed class HeroOwnedConfigTable : BaseConfigTable<HeroOwnedConfigTable, HeroOwnedConfig>
{
    private readonly Dictionary<int, List<int>> heroEffects = [];

    /// <summary>The ids of a hero's effects, from the first level to the last.</summary>
    public List<int> GetEffectsByHero(int heroId) => heroEffects.GetValueOrDefault(heroId) ?? [];

    public IEnumerable<HeroOwnedConfig> EffectsOf(int heroId) => GetEffectsByHero(heroId).Select(id => _configDic[id]);

    protected override void OnAddConfig(HeroOwnedConfig config) =>
        heroEffects.GetOrNew(LevelKey.IdOf(config.TypeId)).Add(config.TypeId);
}
