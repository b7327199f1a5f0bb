using System.Numerics;

namespace Kestrune.Client;

/// <summary>The player's league gear, told to the last one as far as its pill has room.</summary>
public sealed class GearCounter : ItemAmount
{
    private const int MostShown = 9_999_999;

    protected override void Awake() => Item = LeagueMgr.Ins.LeagueGearId;

    protected override void ShowNumber() => Label.Content = $"{BigInteger.Min(Owned, MostShown)}";
}
