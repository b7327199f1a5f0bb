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
}

public sealed class RankingMatchDivisionConfigTable : BaseConfigTable<RankingMatchDivisionConfigTable, RankingMatchDivisionConfig>;
