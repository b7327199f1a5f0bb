using System.Text.RegularExpressions;
using Kestrune.Client;
using Kestrune.Data;
using Kestrune.Engine;

namespace Kestrune.Tests.Whole;

/// <summary>Whatever befalls an open window, it afterwards shows what a program that was just started would show.</summary>
public partial class WindowUpheavalTests : WholeGameTest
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
            // That a research has ended is told once, and the window stays with it.
            if (IsOpen<ResearchUpgradeUIView>()) StartAnew(way);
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

    private void Enter(string way)
    {
        HoldFight();
        Play(2);
        GoHome();
        // As far as it leads: a diary closes, and a league has no shop between its seasons.
        foreach (string part in way.Split(' ').TakeWhile(Sees)) Tap(part);
        Play(2);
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
        string[] fresh = Look();
        Assert.True(shown.Order().SequenceEqual(fresh.Order()),
            $"{when} it shows {string.Join(" | ", shown.Except(fresh))}\nbut after a restart {string.Join(" | ", fresh.Except(shown))}");
    }

    /// <summary>All texts and dots. Of a clock only whether it runs.</summary>
    private static string[] Look() =>
    [
        .. from window in Sight.Roots()
           where Windows().Contains(window.Name)
           from part in Sight.Below(window)
           let text = part.GetComponent<Text>()?.Content
           where text is [_, ..] || Dot().IsMatch(part.Name)
           select $"{window.Name}/{part.Name} {RunningClock().Replace(text ?? "", "T")}",
    ];

    [GeneratedRegex("red(dot|point)|adpoint", RegexOptions.IgnoreCase)]
    private static partial Regex Dot();

    [GeneratedRegex(@"(?=[0:：时分]*[1-9])(\d+([:：]\d+)+|(\d+(小时|时|分钟|分|秒))+)")]
    private static partial Regex RunningClock();
}
