using MessagePack;

namespace Kestrune.Data;

/// <summary>How enemies look and strike, in every kind of battle.</summary>
[MessagePackObject(true)]
public sealed class EnemyConfig : IConfig
{
    public int TypeId;             // look id
    public int AtkRange;           // steps of the world, times 10000; the rear ranks of a wave reach further (Formation)
    public int AtkType;            // 0 melee, 1 shots, else no attack
    public int DmgTime;            // moment of the hit in the attack, per 10000
    public int ShootType;          // path of a shot: 1 arc, 2 straight
    public int IsSpin;             // spin speed of a shot
    public string? BulletResc;     // template of a shot
    public string? BulletHitResc;  // template of its hit
    [RefersTo<AudioConfig>] public int BulletShootSFX;
    [RefersTo<AudioConfig>] public int BulletHitSFX;
    public string Resc;            // template of the figure
    public string? ImageResc;      // sprite key, shown when a boss is announced; the figure itself where it is left out

    public int GetKey() => TypeId;

    public string GetPortrait() => ImageResc ?? Portraits.Of(Resc);
}

public sealed class EnemyConfigTable : BaseConfigTable<EnemyConfigTable, EnemyConfig>;
