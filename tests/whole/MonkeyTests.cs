namespace Kestrune.Tests.Whole;

/// <summary>Nothing that a player can do logs an error or leaves him stuck. MONKEY_SEEDS=100-199 tries other seeds, and longer.</summary>
public class MonkeyTests : WholeGameTest
{
    private const int DeedsOfARound = 120, QuestsOfARound = 8;

    private static readonly int[]? Asked = Environment.GetEnvironmentVariable("MONKEY_SEEDS")?.Split('-').Select(int.Parse).ToArray();

    public static TheoryData<Sample, int> Runs => new(
        from seed in Asked == null ? [1] : Enumerable.Range(Asked[0], Asked[^1] - Asked[0] + 1)
        from sample in Enum.GetValues<Sample>()
        select (sample, seed));

    [Theory, MemberData(nameof(Runs))]
    public void Finds_no_error_and_always_a_way_back(Sample sample, int seed)
    {
        EnterGame(sample, guided: sample == Sample.New);
        var monkey = new Monkey(Driver, seed);
        for (int round = 0; round < (Asked == null ? 4 : 12); round++)
        {
            // The new player meets the tutorial's groups on the way, each seed at other quests.
            if (sample == Sample.New && round > 0) Driver.FinishMainQuest(round * QuestsOfARound + seed % QuestsOfARound);
            monkey.Romp(DeedsOfARound);
            monkey.GoHome();
            AssertTheCampaignGoesOn();
            AssertBothEndsCountAlike();
        }
    }
}
