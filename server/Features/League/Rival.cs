using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>A made-up player. He looks in twice a day and always earns the same, so the clock tells his score.</summary>
/// <param name="Lead">Seconds by which his first visit came before the player's sign-up.</param>
internal sealed record Rival(string Name, int HeroId, int ScoreAVisit, int Lead)
{
    private const int VisitsADay = 2, BetweenVisits = (int)TimeSpan.SecondsPerDay / VisitsADay;

    /// <summary>Victories a day in the lowest division: the free fight of each day is enough to be promoted from it.</summary>
    private const double Idlest = 0.25, Keenest = 1.2;

    /// <summary>How much keener each division is than the lowest.</summary>
    private const double KeenerALevel = 0.2;

    private static readonly string[] Moods =
        ["熬夜的", "迷路的", "无敌", "爱笑的", "路过的", "暴走", "佛系", "追风", "贪吃的", "沉默的", "闪电", "幸运"];

    private static readonly string[] Nicknames =
    [
        "小笼包", "橘猫", "剑客", "汤圆", "船长", "柴犬", "法师", "布丁", "骑士", "海豹", "游侠", "年糕",
        "企鹅", "矿工", "团子", "猎人", "仓鼠", "诗人", "西瓜", "铁匠", "水獭", "豆芽", "掌柜", "刺猬",
    ];

    public int ScoreAfter(int seconds) => ScoreAVisit * (1 + (seconds + Lead) / BetweenVisits);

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
            double victories = double.Lerp(Idlest, Keenest, zeal) * (1 + KeenerALevel * level);
            return new Rival(chance.Pick(Moods) + nickname, chance.Pick(heroes),
                (int)Math.Ceiling(victory * victories / VisitsADay), chance.Next(BetweenVisits));
        })];
    }
}
