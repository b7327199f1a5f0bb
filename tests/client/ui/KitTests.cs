/*
 * Tests the shared building blocks of windows: how they are dismissed, and the prices, advert
 * buttons, countdowns, lists and picture buttons they are made of. Windows are shown through the
 * UI root, and loose pieces are parsed from markup and placed in its top layer, or made alone
 * where no game is needed. Time moves just through Play and Until, so a change that needs a frame
 * shows after one of them, while checks without one demand an immediate effect.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.UI;

public class KitTests : GameTest
{
    private static readonly Vector2 Beside = new(-350, 20);

    /// <summary>
    /// Goes into the top layer, in front of the views that entering the game has opened.
    /// </summary>
    private static GameObject MakeInFront(string element) => Templates.Parse(element).Instantiate(UIRoot.Instance.Top);

    [Theory]
    [InlineData(typeof(GiftCodeUIViewUIView), true)]
    [InlineData(typeof(WatchAdUIView), true)]
    [InlineData(typeof(ShopRewardUIView), true)]
    [InlineData(typeof(RewardUIView), true)]
    [InlineData(typeof(AgeTipsUIView), true)]
    [InlineData(typeof(PrivacyClauseUIView), false)]
    [InlineData(typeof(DialogTipsBoxUIView), false)]
    public void Escape_and_a_tap_beside_close_the_windows_that_have_a_close_control(Type type, bool closes)
    {
        EnterGame();
        // A fresh view is made for both ways of dismissing, as the first may already have closed
        // its own.
        foreach (Action dismiss in (Action[])[() => Keyboard.Press(Key.Escape), () => Tap(Beside)])
        {
            var view = (UIContainer)Activator.CreateInstance(type)!;
            view.Show(view.SampleArgs);
            Play(1);
            dismiss();
            Play(1);
            Assert.Equal(closes, view.transform == null);
        }
    }

    [Fact]
    public void Escape_leaves_a_text_field_before_it_closes_the_window()
    {
        EnterGame();
        Open<GiftCodeUIViewUIView>();
        Tap("codeInput");
        // The first Escape just takes the focus from the field, and the second one closes the
        // window.
        foreach (bool staysOpen in (bool[])[true, false])
        {
            Keyboard.Press(Key.Escape);
            Play(1);
            Assert.Equal(staysOpen, IsOpen<GiftCodeUIViewUIView>());
        }
    }

    [Fact]
    public void Escape_while_the_tables_load_does_not_make_a_guide_without_groups()
    {
        GameLoader.ConfigIsInit = false;
        // Touching the instance brings the UI root to life, so that there is something to hear the
        // key while the tables count as not loaded.
        _ = UIRoot.Instance;
        Keyboard.Press(Key.Escape);
        Play(0.1f);
        Assert.False(IsOpen<GuideUIView>());
    }

    [Fact]
    public void Prices_and_the_purse_follow_what_the_player_owns()
    {
        const int stone = 90003;
        EnterGame();
        GameObject window = MakeInFront($"""<Popup currency="{stone}"><CostButton label="Cost" owned="true" /></Popup>""");
        window.Transform.ShowPrice(stone, 30);
        Play(0.5f);
        Text cost = window.Transform.Find("Cost")!.GetComponent<Text>()!;
        // The price is not white while the player owns too little.
        Assert.Equal(("0", "0/30", false), (TextOf("PurseCount"), cost.Content, cost.Color == Color.White));

        Give(stone, 30);
        // No frame passes and the price is not set again: purse and button have to follow the
        // change by themselves.
        Assert.Equal(("30", "30/30", true), (TextOf("PurseCount"), cost.Content, cost.Color == Color.White));
    }

    [Fact]
    public void An_advert_button_shows_the_wait_and_then_what_is_left()
    {
        const int traitRolls = 26;
        EnterGame();
        OnServer(player => player.Get<Kestrune.Server.Orders>().Advert = true);
        Image button = MakeInFront($"""<AdButton advert="{traitRolls}" />""").GetComponent<Image>()!;
        Play(0.1f);
        Assert.Equal(("今日 5/5", false), (TextOf("Quota"), button.IsGrey()));

        AdMgr.Ins.ReqAdWatch(traitRolls, 0);
        // The wait has to be seen before the end of it. The quota going from 5 to 4 would not show
        // by itself that the button was locked in between.
        Until("it waits", () => TextOf("Quota").StartsWith("00:0") && button.IsGrey());
        Until("it is ready again", () => TextOf("Quota") == "今日 4/5" && !button.IsGrey(), seconds: 65);
    }

    [Fact]
    public void A_countdown_stops_at_zero_and_reports_once()
    {
        EnterGame();
        int ends = 0;
        MakeInFront("""<Countdown label="Left" />""").GetComponent<CountdownClock>()!.RunUntil(TimeUtil.ServerTime + 3, () => ends++);
        // Half a second in, the clock still shows the full 3. The next 5 s run well past the end,
        // so a callback that fired again would be counted.
        Play(0.5f);
        Assert.Equal(("00:00:03", 0), (TextOf("Left"), ends));
        Play(5);
        Assert.Equal(("00:00:00", 1), (TextOf("Left"), ends));
    }

    [Fact]
    public void A_countdown_follows_an_end_that_moves_and_keeps_its_words_while_there_is_none()
    {
        // The clock asks for this variable through the lambda, so assigning it is enough to move
        // the end.
        double? left = null;
        EnterGame();
        MakeInFront("""<Countdown label="Left" text="--" prefix="还剩" format="Minutes" />""")
            .GetComponent<CountdownClock>()!.Follow(() => left);
        (double?, string)[] steps = [(null, "--"), (59.9, "还剩00：59"), (4500, "还剩75：00"), (null, "还剩75：00"), (-3, "还剩00：00")];
        // The order matters, because null keeps whatever was shown before: first the "--" from the
        // markup, later the 75：00. Fractions are dropped (59.9 gives 59), minutes go on past an
        // hour (4500 / 60 = 75), and a time already past shows zero.
        foreach ((double? seconds, string text) in steps)
        {
            left = seconds;
            Play(0.1f);
            Assert.Equal(text, TextOf("Left"));
        }
    }

    [Fact]
    public void A_list_shows_its_bar_only_while_it_is_too_long()
    {
        GameObject list = Make("""<List w="400" h="200"><ListRow /><ListRow name="Last" /></List>""");
        Play(0.1f);
        RectTransform bar = list.GetComponentInChildren<ScrollBar>()!.Rect, last = (RectTransform)list.Transform.Find("Last")!;
        // The rows have to leave room for the bar and not run under it.
        Assert.True(last.CanvasArea.Right <= bar.CanvasArea.X);

        // Position 0 is one end of the scroll range, where the handle and the bar have the same Y,
        // to within half a unit.
        list.GetComponent<ScrollView>()!.VerticalPosition = 0;
        Play(0.1f);
        Assert.Equal(bar.CanvasArea.Y, ((RectTransform)bar.GetChild(0)).CanvasArea.Y, 0.5f);

        // One row fits into the height of 200, so the bar has to go.
        last.GameObject.SetActive(false);
        Play(0.1f);
        Assert.False(bar.GameObject.ActiveSelf);
    }

    [Fact]
    public void A_button_wears_the_picture_of_its_state()
    {
        const string resting = "UIAssets/Atlas/Common[common_btn]", pressed = "UIAssets/Atlas/Common[common_btn2]";
        const string disabled = "UIAssets/Atlas/Common[common_btn5]";
        GameObject it = Make(
            $"""<Image picture="{resting}" hit="true" with="Button" pressedPicture="{pressed}" disabledPicture="{disabled}" />""");
        Image image = it.GetComponent<Image>()!;
        PointerInput.Press(Vector2.Zero);
        Play(0.1f);
        Assert.Equal(pressed, image.Picture);
        // Disabled while still pressed: the disabled picture wins, and without waiting for a
        // frame.
        it.GetComponent<Button>()!.Interactable = false;
        Assert.Equal(disabled, image.Picture);
        PointerInput.Release(Vector2.Zero);
        Play(0.1f);
        // The release came while the button was off. It must have been noticed all the same, or
        // the pressed picture would return here.
        it.GetComponent<Button>()!.Interactable = true;
        Assert.Equal(resting, image.Picture);
    }
}
