using static Kestrune.Data.BattlePassRewardsConfigTable;

namespace Kestrune.Studio;

/// <summary>
/// The levels of the pass are as far apart as its bar is long; every theme has both tracks on all of them, and gives the hero
/// whom it shows.
/// </summary>
internal sealed class PassFitsTogether : Check
{
    public override IEnumerable<string> Faults(Content content)
    {
        int span = new PassBoxes(ConfigTables.Client).LevelExp;
        BattlePassRewardsConfigTable rewards = BattlePassRewardsConfigTable.Ins;
        for (int level = 1; level <= rewards.GetMaxLevel(); level++)
        {
            if (BattlePassLevelConfigTable.Ins.GetExpByLevel(level) != span * (level - 1))
                yield return $"tables/passport  level {level} does not begin at {span * (level - 1)}";
            foreach (int theme in BattlePassThemeConfigTable.Ins.Rows.Select(row => row.ActivityType))
                foreach (int track in (int[])[FreeTrack, BoughtTrack])
                    if (rewards.GetConfigByLevelAndType(level, track, theme)?.ActivityType != theme)
                        yield return $"tables/passport  theme {theme} lacks a reward of level {level} on track {track}";
        }

        foreach (BattlePassThemeConfig theme in BattlePassThemeConfigTable.Ins.Rows)
            if (!rewards.Rows.Any(row => row.ActivityType == theme.ActivityType && FigureOf(row) == theme.CharacterShow))
                yield return $"tables/passport  theme {theme.ActivityType} does not give the hero whom it shows";
    }

    private static string? FigureOf(BattlePassRewardsConfig reward) =>
        HeroListConfigTable.Ins.Find(PairText.Parse(reward.Reward)[0].Id)?.HeroUISpine;
}
