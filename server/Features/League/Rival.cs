using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>A made-up player. He fights at equal intervals and always earns the same, so the clock tells his score.</summary>
/// <param name="Lead">Seconds by which the week's first fight comes before the end of an interval.</param>
/// <param name="Between">Seconds from one fight to the next.</param>
internal sealed record Rival(string Name, int HeroId, int ScoreAVisit, int Lead, int Between = (int)TimeSpan.SecondsPerDay / 2)
{
    /// <summary>
    /// Fights a week in the lowest division. With a free win each day a player climbs out of every division, and with one in the
    /// week he keeps his place: enough rivals come only once.
    /// </summary>
    private const double Idlest = 1, Keenest = 8;

    /// <summary>How much keener each division is than the lowest.</summary>
    private const double KeenerALevel = 0.12;

    /// <summary>What the weakest earns in a fight, as a share of a victory.</summary>
    private const double Weakest = 0.8;

    /// <summary>
    /// The last ones race the player for the first place: each ends the week with so much of what he will probably have. They are
    /// one fewer than climb, so that his free fights alone lift him even if all outrun him.
    /// </summary>
    private static readonly (double Least, double Most)[] Racers = [(0.3, 0.5), (0.5, 0.75), (0.7, 0.95), (0.85, 1.15)];

    private static readonly string[] Moods =
        ["熬夜的", "迷路的", "无敌", "爱笑的", "路过的", "暴走", "佛系", "追风", "贪吃的", "沉默的", "闪电", "幸运"];

    private static readonly string[] Nicknames =
    [
        "小笼包", "橘猫", "剑客", "汤圆", "船长", "柴犬", "法师", "布丁", "骑士", "海豹", "游侠", "年糕",
        "企鹅", "矿工", "团子", "猎人", "仓鼠", "诗人", "西瓜", "铁匠", "水獭", "豆芽", "掌柜", "刺猬",
    ];

    /// <param name="seconds">Since the week began.</param>
    public int ScoreAfter(int seconds) => ScoreAVisit * ((seconds + Lead) / Between);

    /// <summary>The rest of a group: many who seldom fight, some who are keen, and those who race the player.</summary>
    /// <param name="victory">The score of a first victory in this division.</param>
    /// <param name="expected">What the player will probably earn this week, in first victories.</param>
    public static List<Rival> Draw(Random chance, int level, int victory, double expected, IReadOnlyList<int> heroes)
    {
        const int count = Leagues.GroupSize - 1;
        int others = count - Racers.Length;
        string[] nicknames = [.. Nicknames];
        chance.Shuffle(nicknames);
        return [.. nicknames.Take(count).Select((nickname, i) =>
        {
            double zeal = Math.Pow(Math.Min(i + chance.NextDouble(), others) / count, 2);
            double fights = Math.Max(Idlest, Keenest * zeal * (1 + KeenerALevel * level));
            double earned = double.Lerp(Weakest, 1, chance.NextDouble());
            if (i >= others)
            {
                (double least, double most) = Racers[i - others];
                fights = Math.Max(fights, expected * double.Lerp(least, most, chance.NextDouble()) / earned);
            }
            int between = (int)(Season.Seconds / fights);
            return new Rival(chance.Pick(Moods) + nickname, chance.Pick(heroes), (int)(victory * earned), chance.Next(between), between);
        })];
    }
}
