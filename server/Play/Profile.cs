using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Rank, currencies and what was bought for good.</summary>
internal sealed class Profile : IPart
{
    public static string Key => "Profile";

    public int Level = 1;
    public int Exp;
    public BigInteger Coins;
    public long Diamonds;
    public bool IsMember;
    public int Day;  // the last one begun; see LastDay

    /// <summary>A number that no calendar can have given counts as none, or no day would ever begin again.</summary>
    public int LastDay => Day <= OnwardTime.LastDay ? Day : 0;

    public static string NameOf(long playerId) => $"冒险者{playerId}";

    public PlayerInfo ToMessage(long playerId) => new()
    {
        PlayerId = playerId,
        Level = Level,
        Coin = Coins.ToString(),
        Diamond = Diamonds,
        Exp = Exp,
        Name = NameOf(playerId),
        MemberShip = IsMember,
        HideCharge = false,
    };

    /// <summary>The client takes every field that is present, so only what changed may be. None when nothing did.</summary>
    public PlayerInfo? Differences(Profile before, long playerId)
    {
        PlayerInfo old = before.ToMessage(playerId), changed = ToMessage(playerId);
        if (old.Equals(changed)) return null;

        foreach (var field in PlayerInfo.Descriptor.Fields.InDeclarationOrder())
            if (field.HasPresence && Equals(field.Accessor.GetValue(old), field.Accessor.GetValue(changed)))
                field.Accessor.Clear(changed);
        return changed;
    }
}
