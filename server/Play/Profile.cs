using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Rank, currencies and what was bought for good.</summary>
internal sealed class Profile
{
    public int Level = 1;
    public int Exp;
    public BigInteger Coins;
    public long Diamonds;
    public bool IsMember;
    public int Day;  // the last one begun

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
}
