/*
 * Builds the player's star mine: its level, the stars with their heroes and time of work, then a
 * quest, a report and coins. Heroes are taken from those the player owns by then, so they must
 * have been given before. Each star is stored first, then manned, then set back in time.
 */
namespace Kestrune.Driver;

/// <summary>After a week stars in every state, from full to locked; at the top all ten fully raised, manned and sped up.</summary>
internal sealed class StarMineShare : SampleShare
{
    /// <summary>Level and minutes of work; the fourth has no hero.</summary>
    private static readonly (int Level, int Minutes)[] _week = [(6, 800), (4, 260), (3, 215), (2, 0), (1, 330)];

    // After the heroes.
    protected override int Order => 10;

    protected override void Add(Player player, Sample sample)
    {
        var mine = player.Get<StarMine>();
        int topLevel = player.Tables.Get<MiningLevelConfigTable>().GetConfigItemCount();
        (mine.Level, mine.Exp) = sample.Pick(week: (12, 640), top: (topLevel, 0));

        var stars = player.Tables.Get<StarListConfigTable>().Rows;
        var plans = sample.Pick(week: _week, top: [.. stars.Select((star, i) => (star.MaxLevel, 250 + 47 * i))]);
        List<HeroListConfig> idle = [.. player.Tables.Get<HeroListConfigTable>().Rows.Where(hero => player.Count(hero.TypeId) > 0)];
        // Zip ends with the shorter list, so in the week stars after the fifth row get no entry
        // here.
        foreach (var (star, (level, minutes)) in stars.Zip(plans))
        {
            mine.Stars[star.TypeId] = new StarMine.Star { Level = level };
            // A hero of the star's own type is preferred, else the first idle one; with 0 minutes
            // or nobody idle the star stays unmanned.
            if (minutes == 0 || (idle.Find(hero => hero.StarMineType == star.StarType) ?? idle.FirstOrDefault()) is not { } hero) continue;
            // Keeps one hero from being sent to two stars.
            idle.Remove(hero);
            new StarWorks(player).Man(star.TypeId, hero.TypeId);
            // For 800 minutes the start moves back by 48,000 seconds.
            mine.Stars[star.TypeId].Start -= minutes * 60;
        }
        if (sample == Sample.Top) new StarWorks(player).SpeedUp(2 * 3600);

        int quest = sample.Pick(week: 17, top: player.Tables.Get<StarQuestConfigTable>().GetConfigItemCount());
        player.Get<QuestLog>().Of(QuestSource.StarMine)[quest] = new QuestEntry();
        player.Report(Goal.StarGatherings, sample.Pick(week: 12, top: 400));
        player.Give(ItemId.BronzeStarCoin, sample.Pick(week: 86_000, top: 98_765_400));
        player.Give(ItemId.SilverStarCoin, sample.Pick(week: 9500, top: 1_000_000));
        player.Give(ItemId.GoldStarCoin, sample.Pick(week: 1200, top: 432_100));
    }
}
