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

    private static readonly string[] Moods =
        ["熬夜的", "迷路的", "无敌", "爱笑的", "路过的", "暴走", "佛系", "追风", "贪吃的", "沉默的", "闪电", "幸运"];

    private static readonly string[] Nicknames =
    [
        "小笼包", "橘猫", "剑客", "汤圆", "船长", "柴犬", "法师", "布丁", "骑士", "海豹", "游侠", "年糕",
        "企鹅", "矿工", "团子", "猎人", "仓鼠", "诗人", "西瓜", "铁匠", "水獭", "豆芽", "掌柜", "刺猬",
    ];

    /// <param name="seconds">Since the week began.</param>
    public int ScoreAfter(int seconds) => ScoreAVisit * ((seconds + Lead) / Between);

    /// <summary>The rest of a group: many who seldom fight, and a few who are keen.</summary>
    /// <param name="victory">The score of a first victory in this division.</param>
    public static List<Rival> Draw(Random chance, int level, int victory, IReadOnlyList<int> heroes)
    {
        const int count = Leagues.GroupSize - 1;
        string[] nicknames = [.. Nicknames];
        chance.Shuffle(nicknames);
        return [.. nicknames.Take(count).Select((nickname, i) =>
        {
            double zeal = Math.Pow((i + chance.NextDouble()) / count, 2);
            double fights = Math.Max(Idlest, Keenest * zeal * (1 + KeenerALevel * level));
            int between = (int)(Season.Seconds / fights);
            return new Rival(chance.Pick(Moods) + nickname, chance.Pick(heroes),
                (int)(victory * double.Lerp(Weakest, 1, chance.NextDouble())), chance.Next(between), between);
        })];
    }
}
