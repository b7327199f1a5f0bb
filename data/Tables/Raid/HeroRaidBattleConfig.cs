using MessagePack;

namespace Kestrune.Data;

/// <summary>Battles of the hero raid.</summary>
[MessagePackObject(true)]
public sealed class HeroRaidBattleConfig : IConfig
{
    public int TypeId;
    public string Name;
    public string Image;     // sprite key
    [RefersTo<HeroRaidMonsterConfig>] public string MonsterShow;  // "enemy_count,..."
    public string SceneRsc;  // template of the place

    public int GetKey() => TypeId;
}

public sealed class HeroRaidBattleConfigTable : BaseConfigTable<HeroRaidBattleConfigTable, HeroRaidBattleConfig>;
