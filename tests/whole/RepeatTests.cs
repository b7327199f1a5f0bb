using Kestrune.Tests.Client;

namespace Kestrune.Tests.Whole;

/// <summary>A run with the same luck is the same run, so long as no thread decides how many frames something takes.</summary>
public class RepeatTests : GameTest
{
    [Fact]
    public void Every_start_takes_the_same_number_of_frames()
    {
        EnterGame();
        int[] frames = [.. Enumerable.Range(0, 10).Select(_ =>
        {
            Driver.Restart();
            return Time.FrameCount;
        })];
        Assert.Single(frames.Distinct());
    }
}
