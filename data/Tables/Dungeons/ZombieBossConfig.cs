using MessagePack;

namespace Kestrune.Data;

/// <summary>The zombie boss at a level.</summary>
[MessagePackObject(true)]
public sealed class ZombieBossConfig : IConfig
{
    [RefersTo<ZombieStageConfig>(DropDigits = 3)] public int TypeId;  // stage id and three digits of level
    public int level;
    public string Hp;
    public string atk;

    public int GetKey() => TypeId;
}

public sealed class ZombieBossConfigTable : BaseConfigTable<ZombieBossConfigTable, ZombieBossConfig>;
