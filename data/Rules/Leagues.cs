namespace Kestrune.Data;

/// <summary>What client, server and tables of the league agree on.</summary>
public static class Leagues
{
    public const int GroupSize = 20, DailyGoods = 6;

    /// <summary>Messages count divisions as levels from 0; level n is the row <see cref="LowestDivision"/> + n.</summary>
    public const int LowestDivision = 1001, Divisions = 5;

    public const int StageId = 101;

    /// <summary>0 for a division that has none.</summary>
    public static int FirstBattle(InitConfigTable constants, int divisionId) =>
        PairText.CountOf(constants.GetText(ConstantId.LeagueFirstBattles), divisionId);

    /// <summary>Prices rise with each use, and the last one stays.</summary>
    public static int Price(List<int> prices, int used) => prices.Count == 0 ? 0 : prices[Math.Clamp(used, 0, prices.Count - 1)];
}
