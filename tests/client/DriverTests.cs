/*
 * Tests the test kit itself. Screens built from markup show that a tap fails, with the reason in
 * its message, where a player could not reach the button, and that a list moves until the wanted
 * row can be tapped. A second class enters a game and checks that gifts, opened modules and passed
 * days are seen by the client and outlast a restart.
 */
namespace Kestrune.Tests.Client;

/// <summary>The kit itself: a scene is worth only as much as its taps can fail.</summary>
public class ScreenDriverTests : ClientTest
{
    private const string Button =
        """<FlagButton name="Go" w="100" h="100"><Image w="100" h="100" raycastTarget="true" /></FlagButton>""";

    [Theory]
    [InlineData($"""<Panel w="100" h="100" x="500">{Button}</Panel>""", "lies off the screen")]
    [InlineData($"""<Panel>{Button}<Image name="Lid" w="200" h="200" raycastTarget="true" /></Panel>""", "Lid")]
    [InlineData($"""<Panel active="false">{Button}</Panel>""", "nothing on the screen is called Go")]
    [InlineData("""<Text name="Go" w="100" h="100" />""", "takes no taps")]
    public void What_a_player_could_not_tap_fails(string screen, string reason)
    {
        Make(screen);
        Assert.Contains(reason, Assert.Throws<DriverException>(() => Tap("Go")).Message);
    }

    [Fact]
    public void A_row_far_down_a_list_is_scrolled_to()
    {
        // Row 0 stands at y 950 and row 17 at -750, much farther apart than the 300 that the view
        // shows, so the two taps below need the list in different places.
        string rows = string.Concat(Enumerable.Range(0, 20)
            .Select(row => $"""<Panel name="Row" w="100" h="100" y="{950 - 100 * row}">{Button}</Panel>"""));
        GameObject list =
            Make($"""<ScrollView w="300" h="300"><Panel name="Content" w="300" h="2000" y="-850">{rows}</Panel></ScrollView>""");
        List<FlagButton> buttons = list.GetComponentsInChildren<FlagButton>(), tapped = [];
        foreach (FlagButton button in buttons) button.onClick.AddListener((_, _) => tapped.Add(button));
        Tap("Row[17]/Go");
        // Twenty buttons bear this name, and the first of them is expected.
        Tap("Go");
        Assert.Equal([buttons[17], buttons[0]], tapped);
    }
}

public class GameDriverTests : GameTest
{
    [Fact]
    public void Gifts_gates_and_days_reach_the_client_and_outlast_a_restart()
    {
        EnterGame();
        long pickaxes = ItemMgr.Ins.GetCount(ItemId.Pickaxe);
        DateTime today = TimeUtil.ServerDateTime.Date;
        Assert.False(Sees("俱乐部"));

        Give(ItemId.Pickaxe, 500);
        OpenModule(ModuleId.Club);
        PassDays(2);
        // The restart is the loop's step, so the first pass checks the running client and the
        // second the restarted one.
        for (int start = 0; start < 2; start++, Restart())
            Assert.Equal((pickaxes + 500, true, today.AddDays(2)),
                (ItemMgr.Ins.GetCount(ItemId.Pickaxe), Sees("俱乐部"), TimeUtil.ServerDateTime.Date));
    }
}
