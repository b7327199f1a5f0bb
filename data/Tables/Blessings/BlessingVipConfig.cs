using MessagePack;

namespace Kestrune.Data;

/// <summary>Bonus of a blessing's own advert level. No table holds any yet: the blessings show the bonus of <see cref="AdVipConfig"/>.</summary>
[MessagePackObject(true)]
public sealed class BlessingVipConfig : IConfig
{
    public int TypeId;      // level
    public int atkPercent;  // bonus per 10000
    public int hpPercent;   // bonus per 10000
    public int exp;         // experience of a full level

    public int GetKey() => TypeId;
}
