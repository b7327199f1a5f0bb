/*
 * Builds one chain of quests from the rows of Stars.Map, forty for its ten stars. Rows lays the
 * four steps of each star end to end, and the position in that list gives a quest its id and its
 * successor. The last quest has 0 as its successor.
 */
using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>The star mine's quest line: four quests for each star, from opening it to the mine level that shows the next.</summary>
internal static class StarQuests
{
    private const string StarName = "<param=0_______>", Target = "<param=1_______>";

    [Ladder]
    public static IEnumerable<StarQuestConfig> Rows()
    {
        List<StarListConfig> stars = [.. Stars.Map()];
        // Entry i is the mine level that opens the star after star i; the last star takes the top
        // mine level, 30, which keeps both lists equally long.
        int[] mineLevels = [.. stars.Skip(1).Select(star => star.UnlockLevel), Stars.Mine().Last().TypeId];
        List<Step> steps = [.. stars.SelectMany((star, i) => Around(star.TypeId, i + 1, mineLevels[i]))];
        return steps.Select((step, i) => new StarQuestConfig
        {
            TypeId = i + 1,
            NextId = i + 1 < steps.Count ? i + 2 : 0,
            QuestDescription = step.Text,
            CompleteId = $"{(int)step.Goal}",
            CompleteCondition = $"{step.Star}",
            CompleteValue = $"{step.Target}",
            RewardID = step.Coin,
            RewardValue = step.Count,
        });
    }

    /// <summary>
    /// Star 3 asks for level 3 (2 + 3 / 3), then 6 gatherings, then mine level 6.
    /// </summary>
    private static Step[] Around(int star, int number, int nextMineLevel) =>
    [
        new($"开发{StarName}", Goal.StarLevel, star, 1, Stars.Bronze, 4000 * number),
        new($"将{StarName}升到{Target}级", Goal.StarLevel, star, 2 + number / 3, Stars.Bronze, 5000 * number),
        new($"累计收取{Target}次资源", Goal.StarGatherings, 0, number * (number + 1) / 2, Stars.Silver, 1000 * number),
        new($"开采等级达到{Target}级", Goal.StarMineLevel, 0, nextMineLevel, Stars.Gold, 100 * number),
    ];

    private sealed record Step(string Text, Goal Goal, int Star, int Target, int Coin, int Count);
}
