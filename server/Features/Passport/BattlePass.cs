namespace Kestrune.Server;

/// <summary>A player's present season of the battle pass.</summary>
internal sealed class BattlePass : IPart
{
    public static string Key => "BattlePass";

    public int Season;  // counted from 1
    public int EndDay;  // the first game day after it
    public int Exp;
    public bool IsBought;
    public HashSet<int> Taken = [];  // reward ids
    public int Boxes;                // taken

    public void BeginSeason(int endDay) => (Season, EndDay, Exp, IsBought, Taken, Boxes) = (Season + 1, endDay, 0, false, [], 0);
}
