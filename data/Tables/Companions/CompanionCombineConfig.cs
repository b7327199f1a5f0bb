using MessagePack;

namespace Kestrune.Data;

/// <summary>The companions: how they fight, and what several equal ones become.</summary>
[MessagePackObject(true)]
public sealed class CompanionCombineConfig : IConfig
{
    [RefersTo<ItemConfig>] public int TypeId;  // companion
    public int CompanpionType;     // bits of its kinds
    [RefersTo<ItemConfig>] public int NextID;  // the next better one, 0 for the best
    public int Cost;               // companions used up
    public int DmgTime;            // moment of the hit in the attack, per 10000
    public int ShootType;          // path of a shot: 1 arc, 2 straight
    public string? BulletResc;     // template of a shot
    public string? BulletHitResc;  // template of its hit
    [RefersTo<AudioConfig>] public int BulletShootSFX;
    [RefersTo<AudioConfig>] public int BulletHitSFX;
    public string Resc;            // template of the figure
    public int Scale;

    public int GetKey() => TypeId;
}

public sealed class CompanionCombineConfigTable : BaseConfigTable<CompanionCombineConfigTable, CompanionCombineConfig>;
