namespace Kestrune.Data;

/// <summary>A row of either league shop.</summary>
public interface ILeagueGoods : IConfig
{
    /// <summary>What is sold and for what, both as "item_count", and how often.</summary>
    (string Item, string Price, int Limit) Terms();

    string? IConfig.FindFault() =>
        PairText.Parse(Terms().Price) is [(ItemId.LeagueGear, > 0)] && Terms().Limit > 0
            ? null
            : "needs a price in league gear and a limit";
}
