namespace Kestrune.Tests.Whole;

/// <summary>Whatever befalls an open window, it afterwards shows what a program that was just started would show.</summary>
public class WindowUpheavalTests : WholeGameTest
{
    public static TheoryData<string> Ways => [.. Entrances.All];

    [Theory, MemberData(nameof(Ways))]
    public void A_window_follows_the_link_and_the_calendar(string way)
    {
        EnterGame(Sample.Week);
        Enter(way);
        foreach (Upheaval upheaval in (Upheaval[])[Upheaval.Cut, Upheaval.NewDay, Upheaval.NewSeason])
        {
            Befall(upheaval);
            Play(2);
            // The end of a research is told once, and the personal panel shows how he stood as it opened.
            if (IsOpen<ResearchUpgradeUIView>() || IsOpen<PersonalUIView>()) StartAnew(way);
            else AssertLooksFresh(way, $"after {upheaval}");
        }
    }

    [Theory, MemberData(nameof(Ways))]
    public void A_window_goes_with_its_player_and_shows_the_next_one_nothing_of_him(string way)
    {
        EnterGame(Sample.Top);
        string[] plain = Windows();
        Enter(way);
        Driver.ChangePlayer(Sample.New);
        Assert.Equal(plain, Windows());
        OpenModule([.. ModuleConfigTable.Ins.Rows.Select(module => module.TypeId)]);
        Enter(way);
        AssertLooksFresh(way, "to the next player");
    }

    private void StartAnew(string way)
    {
        Restart();
        Enter(way);
    }

    private void AssertLooksFresh(string way, string when)
    {
        string[] shown = Look();
        StartAnew(way);
        AssertAlike(shown, Look(), when);
    }
}
