using System.Numerics;

namespace Kestrune.Tests.Engine;

public class ShortClicksTests
{
    /// <summary>One letter a frame: h we hear of a press, l the library tells one, b both, - neither, s after a stall.</summary>
    [Theory]
    [InlineData("h----", 1)]      // came and went between two frames
    [InlineData("b----", 0)]
    [InlineData("hl---", 0)]      // told late
    [InlineData("lh---", 0)]      // told before we heard of it
    [InlineData("b-h--h----", 2)]
    [InlineData("lhh---", 1)]     // the second one of a double tap got lost
    [InlineData("sh----------h---", 1)]  // a click into another window while the program stood still
    public void Only_clicks_that_the_window_missed_are_found(string frames, int missed)
    {
        var clicks = new ShortClicks();
        int found = 0;
        foreach (char frame in frames)
        {
            if (frame == 's') clicks.DistrustBacklog();
            if (frame is 'h' or 'b') clicks.Hear(0, Vector2.Zero);
            found += clicks.Missed(button => button == 0 && frame is 'l' or 'b').Count;
        }
        Assert.Equal(missed, found);
    }
}
