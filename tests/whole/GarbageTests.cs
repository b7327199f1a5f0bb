using Kestrune.GamePlay;
using Kestrune.Tests.Client;

namespace Kestrune.Tests.Whole;

/// <summary>The game runs for hours, and most of that time the party walks.</summary>
public sealed class GarbageTests : GameTest
{
    private const float Frame = 1f / 60;

    /// <summary>The passive skills of the supplies, and those of the treasures, are numbered on from these.</summary>
    private const int FirstSupply = 50001, FirstTreasure = 60001, OfEachKind = 21;

    [Theory]
    [InlineData(0, 0)]
    [InlineData(FirstSupply, OfEachKind)]
    [InlineData(FirstTreasure, OfEachKind)]
    public void No_frame_allocates_while_nobody_is_hit(int firstPassive, int morePassives)
    {
        Crowd crowd = Crowd.Begin(Driver);
        foreach (int id in Enumerable.Range(firstPassive, morePassives))
            GameRules.player!.heroEntity!.skillComp!.AddPassiveSkill(id, 1);
        // What is made once and kept is made in the first walks, each of which meets other skills that come by the clock.
        for (int walk = 0; walk < 4; walk++) WalkAndFight(crowd);

        List<long> bytes = [.. WalkAndFight(crowd), .. WalkAndFight(crowd)];

        Assert.True(bytes.Count * Frame > 10, "long enough for heartbeats, clocks and passive skills");
        Assert.DoesNotContain(bytes, allocated => allocated > 0);
    }

    private List<long> WalkAndFight(Crowd crowd)
    {
        List<long> bytes = crowd.Walk(PlayFrame);
        Play(3);
        return bytes;
    }

    private long PlayFrame()
    {
        Driver.BeginFrame(Frame);
        long before = GC.GetAllocatedBytesForCurrentThread();
        MainLoop.StepUnseen(Frame);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }
}
