/*
 * Builds single buttons from markup and plays pointer and key input against them, with Play moving
 * the time on between steps. The tests pin down when a press becomes a click, a repeat or nothing,
 * and which sound goes with it. Much of the risk lies in state that outlives a press: the selected
 * button, a running hold, the shared GameRules.IsPressed. That is why several tests switch off or
 * hide a button while it is held and then use it or another one again.
 */
namespace Kestrune.Tests.Client.UI;

public class ButtonTests : ClientTest
{
    /// <summary>
    /// A grey look changes just the sound, and the click still arrives. A button that is not
    /// interactable gives neither click nor sound, hence the two nulls.
    /// </summary>
    [Theory]
    [InlineData("""<TextButton flag="buy" />""", "buy", "click")]
    [InlineData("""<TextButton flag="buy" look="grey" />""", "buy", "refuse")]
    [InlineData("""<CloseButton look="grey" />""", "close", "close")]
    [InlineData("""<TextButton flag="buy" interactable="false" />""", null, null)]
    public void A_flag_button_sounds_like_what_it_does(string element, string? flag, string? sound)
    {
        var button = Make(element).GetComponent<FlagButton>()!;
        string? heard = null;
        // A "?" means that the listener was handed some other object than the button itself.
        button.onClick.AddListener((said, it) => heard = it == button.GameObject ? said : "?");
        Tap(button.Rect.CanvasArea.Center, PointerButton.Right);
        Assert.Null(heard);
        Tap(button);
        Assert.Equal(flag, heard);
        Assert.Equal(sound == null ? [] : [sound], Sound.Played);
    }

    [Fact]
    public void A_tap_on_the_very_edge_counts_although_the_button_gives_way()
    {
        var button = Make("""<TextButton flag="buy" />""").GetComponent<FlagButton>()!;
        int clicks = 0;
        button.onClick.AddListener((_, _) => clicks++);
        // The button shrinks to 0.9 while it is held. An edge at 100 would draw in to 90 and leave
        // a pointer at 98 outside, yet the release there must still count.
        PointerInput.Press(new(98, 0));
        Play(0.2f);
        Assert.Equal(0.9f, button.Transform.LocalScale.X, 0.001f);
        PointerInput.Release(new(98, 0));
        Play(0.1f);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void The_enter_key_clicks_a_stronger_button_until_a_press_goes_elsewhere()
    {
        var button = Make("""<Panel w="200" h="80" hit="true" with="StrongerButton" />""").GetComponent<StrongerButton>()!;
        int clicks = 0;
        button.onClick.AddListener(() => clicks++);
        // Returns the running total and not the clicks of this one key press, so the expected
        // values build on each other.
        int AfterEnter()
        {
            Keyboard.Press(Key.Enter);
            Play(0.4f);
            return clicks;
        }

        Assert.Equal(0, AfterEnter());
        Tap(button);
        // One click from the tap and one from the key make 2, and the scale is back at 1 once the
        // press has played out.
        Assert.Equal((2, 1f), (AfterEnter(), button.Transform.LocalScale.X));
        button.Interactable = false;
        Assert.Equal(2, AfterEnter());
        // Switched on again, so that the last Enter can fail just because the press elsewhere took
        // the selection away.
        button.Interactable = true;
        Tap(new System.Numerics.Vector2(0, 300));
        Assert.Equal(2, AfterEnter());
    }

    [Fact]
    public void A_button_that_was_switched_off_under_the_finger_does_not_repeat_once_it_is_on_again()
    {
        var button = Make("""<TextButton kind="AnimatedButton" EnableLongPress="true" />""").GetComponent<AnimatedButton>()!;
        int repeats = 0;
        // The first repeat switches the button off from within its own event, while the finger is
        // still down.
        button.onLongPress.AddListener((_, _) => (repeats, button.interactable) = (repeats + 1, false));
        PointerInput.Press(default);
        Play(1);
        PointerInput.Release(default);
        Play(1);
        // If the hold had survived the release, it would go on here and bring a second repeat.
        button.interactable = true;
        Play(1);
        Assert.Equal(1, repeats);
    }

    [Fact]
    public void A_held_button_repeats_ever_faster_and_then_gives_no_click()
    {
        var button = Make("""<TextButton kind="AnimatedButton" EnableLongPress="true" durationThreshold="0.14" />""")
            .GetComponent<AnimatedButton>()!;
        var times = new List<double>();
        int clicks = 0;
        button.onLongPress.AddListener((_, _) => times.Add(Time.Now));
        button.onClick.AddListener(_ => clicks++);

        // The gaps are taken between neighbouring times, with one frame after the press as the
        // starting point. Repeats at start + 0.22 and start + 0.36 therefore give 0.2 and 0.14.
        double start = Time.Now;
        PointerInput.Press(default);
        Play(1);
        // 0.13 and 0.11 end between two frames, so they last to the next one.
        Assert.Equal([0.2, 0.14, 0.14, 0.12, 0.12, 0.1],
            times.Prepend(start + 0.02).Zip(times, (a, b) => Math.Round(b - a, 2)).Take(6));
        PointerInput.Release(default);
        Play(0.02f);
        Assert.Equal(0, clicks);
        // The click swallowed after a hold must not cost the next ordinary tap its own.
        Tap(button);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Hiding_a_held_attribute_row_sets_the_others_free()
    {
        var rows = new AnimatedButtonEx[2];
        for (int i = 0; i < 2; i++)
            rows[i] = Make($"""<TextButton kind="AnimatedButtonEx" x="{i * 300}" flag="{i}" />""")
                .GetComponent<AnimatedButtonEx>()!;
        var log = new List<string>();
        rows[1].onClick.AddListener(flag => log.Add(flag));

        PointerInput.Press(rows[0].Rect.CanvasArea.Center);
        Play(0.1f);
        Assert.True(GameRules.IsPressed);
        // A hidden row gets no release, so hiding it has to clear the shared pressed flag;
        // otherwise the other row would stay blocked.
        rows[0].GameObject.SetActive(false);
        Assert.False(GameRules.IsPressed);
        PointerInput.Release(default);
        Play(0.02f);
        Tap(rows[1]);

        Assert.Equal(["1"], log);
    }

    [Fact]
    public void A_switch_is_set_silently_and_reports_a_tap()
    {
        var it = Make("""<Switch />""").GetComponent<ToggleButton>()!;
        var heard = new List<bool>();
        it.onValueChanged.AddListener(heard.Add);
        // Leaves no entry in the list, and without animation the handle is at its place at once.
        it.SetChecked(true, playAnim: false);
        Assert.True(it.Handle!.Transform.LocalPosition.X > 20, "on is right");
        Tap(it);
        Play(0.3f);
        Assert.True(it.Handle.Transform.LocalPosition.X < -20);
        Assert.Equal([false], heard);

        // A double click sets it once.
        Play(1);
        Tap(it);
        Tap(it);
        Assert.Equal([false, true], heard);
    }
}
