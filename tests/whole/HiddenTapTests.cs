namespace Kestrune.Tests.Whole;

/// <summary>What a player can't see he can't tap. For the fights see <see cref="BattleUpheavalTests"/>.</summary>
public class HiddenTapTests : WholeGameTest
{
    [Theory]
    [InlineData(Sample.Week, 1280)]
    [InlineData(Sample.Top, 1680)]
    public void Behind_no_entrance_a_tap_goes_through_a_picture(Sample sample, int height)
    {
        EnterGame(sample);
        using var hidden = new HiddenTaps();
        Screen.Resize(720, height);
        List<string> found = [];
        foreach (string way in Entrances.All.Prepend(""))
        {
            Enter(way);
            found.AddRange(hidden.Find().Select(part => $"{way}: {part}"));
        }
        Assert.True(found.Count == 0, string.Join("\n", found));
    }
}
