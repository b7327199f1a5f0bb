using MessagePack;

namespace Kestrune.Data;

/// <summary>What several traits of one type give together.</summary>
[MessagePackObject(true)]
public sealed class SynergyConfig : IConfig
{
    public int TypeId;
    public string Name;
    public int Type;
    public int level;
    public int Number;         // traits needed
    public int hpPercent;      // this and the next four: per 10000
    public int dodgeRate;
    public int atkPercent;
    public int critDmgPercent;
    public int baseDmgPercent;
    [RefersTo<SkillLevelConfig>] public int SkillId;  // skill and three digits of level, 0 for none
    public string Icon;        // sprite key
    public string IconBg;      // sprite key
    public string EffectDesc;  // with places for the parameters

    public int GetKey() => TypeId;
}

public sealed class SynergyConfigTable : BaseConfigTable<SynergyConfigTable, SynergyConfig>;
