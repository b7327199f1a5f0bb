using MessagePack;

namespace Kestrune.Data;

/// <summary>The divisions of the league, 1001 to 1005.</summary>
[MessagePackObject(true)]
public sealed class RankingMatchDivisionConfig : IConfig
{
    public int TypeId;
    public string Division;
    public string DivisionImage;      // sprite key
    [RefersTo<RankingMatchDivisionConfig>] public int Next;  // the division above
    public List<int> DivisionChange;  // for each place: 1 up, 0 stays, -1 down
    public List<int> GearReward;      // for each place
    public List<int> DiamondReward;   // for each place

    public int GetKey() => TypeId;

    /// <summary>The division to which a place leads.</summary>
    public int DivisionAfter(int rank) => DivisionChange[rank - 1] switch
    {
        0 => TypeId,
        1 => Next,
        _ => Math.Max(TypeId - 1, Leagues.LowestDivision),
    };

    /// <summary>What the chest of a place holds.</summary>
    public IEnumerable<(int Id, int Count)> Chest(int rank)
    {
        if (GearReward[rank - 1] != 0) yield return (ItemId.LeagueGear, GearReward[rank - 1]);
        if (DiamondReward[rank - 1] != 0) yield return (ItemId.Diamond, DiamondReward[rank - 1]);
    }

    public string? FindFault() => new[] { DivisionChange, GearReward, DiamondReward }.Any(list => list.Count != Leagues.GroupSize)
        ? $"each list needs an entry for all {Leagues.GroupSize} places"
        : null;
}

public sealed class RankingMatchDivisionConfigTable : BaseConfigTable<RankingMatchDivisionConfigTable, RankingMatchDivisionConfig>;
