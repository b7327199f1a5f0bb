/*
 * Checks which button hears a press, a release or a click, above all when something has just
 * appeared, moved or changed under the pointer. Buttons carry an Ear that writes events into the
 * log of the test, and the tests compare that log. Strokes given to PointerInput wait until a
 * frame is played, so their order and the time between frames make up each case. A new button has
 * to have been in sight for a while before it hears, which is why most tests call SeeIt first.
 * Click itself plays 0.02 seconds, which count towards the pauses.
 */
using System.Numerics;

namespace Kestrune.Tests.Engine;

public class PointerTests : SceneTest
{
    private readonly List<string> _log = [];

    /// <summary>
    /// Implements the whole set of pointer interfaces, so the log shows what was sent as well as
    /// what was left out.
    /// </summary>
    private sealed class Ear : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick, IPointerHold
    {
        /// <summary>
        /// Null until NewButton sets it, right after the component is added and before a frame is
        /// played.
        /// </summary>
        public List<string> Log = null!;
        public bool WantsHold { get; set; }
        public void OnPointerEnter(PointerEvent e) => Log.Add("enter");
        public void OnPointerExit(PointerEvent e) => Log.Add("exit");
        public void OnPointerDown(PointerEvent e) => Log.Add("down");
        public void OnPointerUp(PointerEvent e) => Log.Add("up");
        /// <summary>
        /// The count and the button are part of the line, as in "click2 Left", so tests that don't
        /// care for them look only at its beginning.
        /// </summary>
        public void OnPointerClick(PointerEvent e) => Log.Add($"click{e.ClickCount} {e.Button}");
    }

    /// <summary>
    /// Expects that something has just come under the pointer. A click 0.1 seconds later must be
    /// swallowed, and one about 0.28 seconds after the change must be heard, though a swallowed one
    /// came in between. It clears the log, so earlier lines are lost.
    /// </summary>
    private void AssertMeantOnceSeen()
    {
        _log.Clear();
        Play(0.1f);
        Click(default);
        Assert.False(HasClick);
        Play(0.16f);
        Click(default);
        Assert.True(HasClick);
    }

    /// <summary>
    /// A button made later lies above earlier ones at the same place, which many tests use to cover
    /// one with another.
    /// </summary>
    private GameObject NewButton(Vector2 at)
    {
        GameObject it = GameObject.NewRect("button", Canvas.Transform);
        it.Rect.AnchoredPosition = at;
        it.AddComponent<HitArea>();
        it.AddComponent<Ear>().Log = _log;
        return it;
    }

    [Fact]
    public void A_press_and_its_release_stay_a_pair()
    {
        NewButton(default);
        SeeIt();
        // All three strokes fall into one frame and are still handled in order. The release is
        // outside the button, so it hears "up" to match its "down" but no click.
        PointerInput.Press(new(0, 0));
        PointerInput.Move(new(300, 0));
        PointerInput.Release(new(300, 0));
        Play(0.02f);
        Assert.Equal(["enter", "down", "exit", "up"], _log);
    }

    [Fact]
    public void A_release_elsewhere_or_of_another_button_is_no_click()
    {
        NewButton(default);
        NewButton(new(200, 0));
        SeeIt();
        PointerInput.Press(new(0, 0));
        // The right button is pressed and let go while the left one is held, and it adds neither a
        // second "down" nor an early "up".
        PointerInput.Press(new(0, 0), PointerButton.Right);
        PointerInput.Release(new(0, 0), PointerButton.Right);
        Play(0.02f);
        Assert.Equal(["enter", "down"], _log);
        PointerInput.Release(new(200, 0));
        Play(0.02f);
        Assert.DoesNotContain(_log, line => line.StartsWith("click"));
    }

    [Fact]
    public void Quick_clicks_are_counted_and_a_whole_one_fits_into_a_frame()
    {
        NewButton(default);
        SeeIt();
        for (int i = 0; i < 2; i++)
        {
            PointerInput.Press(default);
            PointerInput.Release(default);
            Play(0.02f);
        }
        // A pause of a second ends the series, so the right click counts from one again.
        Play(1);
        Tap(new Vector2(0, 0), PointerButton.Right);
        Assert.Equal(["click1 Left", "click2 Left", "click1 Right"], _log.Where(line => line.StartsWith("click")));
    }

    [Theory]
    [InlineData(0.1f, 0, false)]
    [InlineData(0.46f, 0, false)]
    [InlineData(0.3f, 30, true)]  // another spot
    [InlineData(0.6f, 0, true)]
    public void The_second_half_of_a_double_click_never_hits_what_has_come_since(float pause, float aside, bool isHit)
    {
        NewButton(default);
        SeeIt();
        Click(default);
        // Lies over the first button at the same spot, as a window that the first click has
        // opened.
        GameObject window = NewButton(default);
        Play(pause);
        _log.Clear();
        // At the same spot a click is still swallowed after 0.46 seconds and heard after 0.6. A
        // spot 30 away is heard after 0.3, since it can't be the second half of a double click.
        Click(new(aside, 0));
        Assert.Equal(isHit, _log.Contains("down"));
        Assert.Equal(isHit, HasClick);

        // Nor what the window has hidden until then.
        Play(2);
        Click(default);
        // The window has heard the click and goes away; the button below must not hear the next
        // one 0.3 seconds later.
        window.SetActive(false);
        Play(0.3f);
        _log.Clear();
        Click(default);
        Assert.DoesNotContain("down", _log);
    }

    [Theory]
    [InlineData(0.06f, 2)]
    [InlineData(0.16f, 2)]
    [InlineData(0.4f, 2)]
    [InlineData(0.6f, 0)]
    public void Who_clicks_on_at_one_spot_means_what_he_clicked_first_until_he_has_surely_seen_the_other(float pause, float seconds)
    {
        GameObject first = NewButton(default);
        SeeIt();
        Click(default);
        NewButton(default);
        _log.Clear();
        float passed = 0;
        // He clicks on until the new button hears him. Each round adds the pause and the 0.02
        // seconds of the click. Pauses up to 0.4 keep the series alive, so the button gives in
        // only after 2 seconds; with 0.6 the first click already counts. The sum includes the
        // pause after the click that was heard, hence the leeway of two pauses.
        for (Play(pause); !HasClick; Play(pause), passed += pause + 0.02f) Click(default);
        Assert.InRange(passed, seconds, seconds + 2 * pause);

        // A button that is meant for it counts each time.
        GameObject.Destroy(_log.Count > 0 ? Canvas.Transform.GetChild(1).GameObject : null);
        Play(3);
        _log.Clear();
        // Nothing new has come under the pointer now, so the same quick series is heard click by
        // click.
        for (int i = 0; i < 5; i++, Play(pause)) Click(default);
        Assert.Equal(5, _log.Count(line => line.StartsWith("click")));
        Assert.True(PointerInput.Hovered == first);
    }

    /// <summary>
    /// A mark without content: a child that carries it makes the button one that costs something.
    /// </summary>
    private sealed class Costs : Component, IPrice;

    /// <summary>One pause in his series is a little longer than the others.</summary>
    [Theory]
    [InlineData(0.45f, false, false)]
    [InlineData(0.55f, false, true)]
    [InlineData(0.65f, true, false)]
    [InlineData(0.75f, true, true)]
    public void Where_it_costs_something_he_must_have_paused_for_longer(float pause, bool costs, bool isMeant)
    {
        GameObject first = NewButton(default);
        SeeIt();
        Click(default);
        first.SetActive(false);
        GameObject second = NewButton(default);
        if (costs) GameObject.NewRect("price", second.Transform).AddComponent<Costs>();
        // The click before has already played 0.02 seconds, so the two clicks are exactly the
        // pause apart. A free button hears after 0.55 but not 0.45, one with a price after 0.75
        // but not 0.65.
        Play(pause - 0.02f);
        _log.Clear();
        Click(default);
        Assert.Equal(isMeant, HasClick);
        Play(0.3f);
        Click(default);
        // The log has not been cleared since, so this tells something new only where the click was
        // swallowed: another one 0.3 seconds later is swallowed too.
        Assert.Equal(isMeant, HasClick);
    }

    [Fact]
    public void Who_taps_on_does_not_mean_what_the_button_has_become()
    {
        GameObject it = NewButton(default);
        SeeIt();
        Click(default);
        // The object stays, but from now on counts as a new one that he has not seen.
        PointerInput.Renew(it);
        _log.Clear();
        for (int i = 0; i < 5; i++, Play(0.3f)) Click(default);
        Assert.False(HasClick);
        // Adds to the pause at the end of the loop: 0.6 seconds without a click end the series,
        // while the 0.3 between the taps did not.
        Play(0.3f);
        Click(default);
        Assert.True(HasClick);
    }

    [Theory]
    [InlineData(0.1f, 1)]
    [InlineData(0.26f, 1)]
    [InlineData(0.34f, 2)]
    public void A_double_click_throws_a_switch_once_and_who_goes_on_to_another_may_come_back_at_once(float pause, int thrown)
    {
        GameObject first = NewButton(default), second = NewButton(new(200, 0));
        SeeIt();
        Throw(first);
        Play(pause);
        Throw(first);
        Assert.Equal(thrown, _log.Count(line => line.StartsWith("click")));

        Play(1);
        _log.Clear();
        // The same switch comes round again after only 0.14 seconds, less than the pauses that
        // were refused above. It counts because the other one was thrown in between.
        foreach (GameObject it in (GameObject[])[first, second, first, second])
        {
            Throw(it);
            Play(0.05f);
        }
        Assert.Equal(4, _log.Count(line => line.StartsWith("click")));

        void Throw(GameObject it)
        {
            int before = _log.Count;
            Click(it.Rect.AnchoredPosition);
            // The switch is reported only when this tap has added to the log and a click stands in
            // it, as real code would do from its click handler.
            if (_log.Count > before && HasClick) PointerInput.NoteSwitched(it);
        }
    }

    /// <summary>A page that hops takes the button away between the press and the release, and brings another one.</summary>
    [Fact]
    public void A_press_whose_release_came_elsewhere_begins_no_series()
    {
        GameObject first = NewButton(default), second = NewButton(new(0, 200));
        SeeIt();
        // The two buttons change places while the pointer is down, so the press belongs to the
        // first and the release falls on the second. No click comes of it, and the next one has to
        // wait only until the second button has been seen.
        PointerInput.Press(default);
        Play(0.02f);
        (first.Rect.AnchoredPosition, second.Rect.AnchoredPosition) = (new(0, -200), default);
        PointerInput.Release(default);
        Play(0.26f);
        Click(default);
        Assert.True(HasClick);
    }

    /// <summary>What only catches taps, as beside a window that grows or shrinks, hides nothing.</summary>
    [Fact]
    public void A_click_that_nothing_has_heard_is_forgotten_and_what_was_behind_the_glass_hears_the_next()
    {
        NewButton(default);
        GameObject glass = GameObject.NewRect("glass", Canvas.Transform);
        // It has a HitArea but no Ear: it stops the tap without anybody hearing it.
        glass.AddComponent<HitArea>();
        SeeIt();
        Click(default);
        Assert.False(HasClick);
        GameObject.Destroy(glass);
        // One frame is enough here. The swallowed click began no series, and the button behind was
        // in sight all the time.
        Play(0.02f);
        Click(default);
        Assert.True(HasClick);
    }

    [Fact]
    public void Who_taps_on_claims_what_moves_up_as_soon_as_he_has_seen_it()
    {
        NewButton(default);
        SeeIt();
        Click(default);
        // An ordinary new button would swallow clicks that follow so quickly for 2 seconds. With
        // OneByOne it hears as soon as it has been seen.
        NewButton(default).AddComponent<OneByOne>();
        AssertMeantOnceSeen();
    }

    /// <summary>The tap must not reach what lies behind either.</summary>
    [Fact]
    public void What_nobody_has_had_the_time_to_see_swallows_the_tap()
    {
        NewButton(default);
        SeeIt();
        _log.Clear();
        GameObject window = GameObject.NewRect("window", Canvas.Transform);
        window.AddComponent<Curtain>();
        GameObject button = NewButton(default);
        button.Transform.SetParent(window.Transform);

        // A whole second passes without a picture, so time alone must not make the button count as
        // seen.
        MainLoop.StepUnseen(1);
        // Each tap in this test is at least 30 away from the one before, which makes it another
        // spot; only the time in sight decides.
        ClickUnseen(new(10, 0));
        Assert.False(HasClick, "nothing has been drawn yet");
        Curtain.OpenAll();
        ClickUnseen(new(-20, 0));
        Assert.False(HasClick, "a blink ago");
        Play(0.4f);
        Click(new(20, 20));
        Assert.True(HasClick);

        // A part of a window that is there already.
        button.SetActive(false);
        Play(0.5f);
        // The window has been open for long, but its button is back only since this moment and
        // must be seen anew.
        button.SetActive(true);
        _log.Clear();
        Click(new(-40, -40));
        Assert.False(HasClick);

        static void ClickUnseen(Vector2 at)
        {
            PointerInput.Press(at);
            PointerInput.Release(at);
            // Moves on without drawing, unlike Click, so the tap itself doesn't bring the window
            // into sight.
            MainLoop.StepUnseen(0.02f);
        }
    }

    /// <summary>The window is made in a frame of half a second, and the player taps meanwhile, or when he has seen it.</summary>
    [Theory]
    [InlineData(0, 0.4f, false)]
    [InlineData(0, 0.01f, false)]
    [InlineData(1, 0.4f, false)]
    [InlineData(1, 0.1f, true)]
    public void In_slow_frames_it_counts_when_the_tap_was_made(int frames, float ago, bool isMeant)
    {
        NewButton(default);
        for (int i = 0; i < frames; i++) MainLoop.StepUnseen(0.5f);
        // The tap is dated back within the frame of half a second. With one frame before it, 0.4
        // ago means 0.1 seconds after the button came, too soon, and 0.1 ago means 0.4 seconds
        // after. Without that frame the button is made in the same one as the tap, and no date
        // helps.
        PointerInput.Press(default, ago: ago);
        PointerInput.Release(default);
        MainLoop.StepUnseen(0.5f);
        Assert.Equal(isMeant, HasClick);
    }

    [Fact]
    public void What_came_while_the_screen_took_no_picture_has_not_been_seen()
    {
        GameObject button = NewButton(default);
        button.SetActive(false);
        SeeIt();
        MainLoop.StartRoutine(Come());
        for (int waits = 0; waits < 2; waits++)
        {
            // Two long waits in a row, as the second is played in full. The routine brings the
            // button during them, while no picture is drawn.
            MainLoop.Step(1, waited: 1);
            MainLoop.EndFrame();
        }
        Assert.True(button.ActiveSelf);
        // However much time the waits have played, the button starts as unseen when frames are
        // drawn again.
        AssertMeantOnceSeen();

        IEnumerator<Wait> Come()
        {
            yield return Wait.Seconds(0.3f);
            button.SetActive(true);
        }
    }

    [Fact]
    public void A_tap_in_the_same_frame_as_Escape_comes_after_it()
    {
        NewButton(default);
        SeeIt();
        // Nothing here answers to Escape, and the tap is dropped all the same, since the key may
        // change what lies under the pointer.
        Keyboard.Press(Key.Escape);
        Click(default);
        Assert.False(HasClick);
    }

    [Fact]
    public void What_moves_under_the_pointer_or_is_uncovered_there_is_not_meant_before_he_has_seen_it()
    {
        GameObject first = NewButton(default), second = NewButton(new(200, 0));
        SeeIt();
        first.Rect.AnchoredPosition = new(0, 200);
        second.Rect.AnchoredPosition = default;
        AssertMeantOnceSeen();

        GameObject window = NewButton(default);
        var group = window.AddComponent<CanvasGroup>();
        Play(1);
        // The window goes deaf first and is hidden later; what it uncovers counts as new from the
        // moment it is gone.
        group.Interactable = false;
        Play(0.3f);
        window.SetActive(false);
        AssertMeantOnceSeen();

        // Who goes there meanwhile knows what he will find.
        window.SetActive(true);
        // The pointer leaves while the window is still there. When it comes back, the click counts
        // after a single frame.
        PointerInput.Move(new(300, 0));
        Play(0.3f);
        window.SetActive(false);
        Play(0.02f);
        _log.Clear();
        Click(default);
        Assert.True(HasClick);
    }

    /// <summary>As on the price of an attribute, when the page before it has just closed.</summary>
    [Theory]
    [InlineData(0.1f, true, false)]  // a tap leaves no trace
    [InlineData(0.4f, true, true)]
    [InlineData(0.4f, false, false)]
    public void A_press_that_comes_too_early_is_no_click_but_may_become_a_hold(float seconds, bool wantsHold, bool isHeld)
    {
        NewButton(default).GetComponent<Ear>()!.WantsHold = wantsHold;
        // Taken instead of SeeIt, so the press comes before the button counts as seen.
        Play(0.14f);
        PointerInput.Press(default);
        Play(seconds);
        PointerInput.Release(default);
        Play(0.02f);
        // A press held for 0.4 seconds is let in late as a hold, with "down" and "up" but still
        // without a click. A shorter one, or one on a button that wants no hold, leaves only
        // "enter".
        Assert.Equal(isHeld ? ["enter", "down", "up"] : ["enter"], _log);
    }

    /// <summary>As when he raises one item of a list after the other.</summary>
    [Fact]
    public void What_the_wheel_brings_under_the_pointer_hears_the_next_click()
    {
        GameObject first = NewButton(default), second = NewButton(new(0, 200));
        SeeIt();
        Click(default);
        // The wheel ends the series of clicks. Without it, a click only 0.26 seconds after the
        // last would be taken for the second half of a double click.
        PointerInput.Scroll(default, 1);
        (first.Rect.AnchoredPosition, second.Rect.AnchoredPosition) = (new(0, -200), default);
        Play(0.24f);
        _log.Clear();
        Click(default);
        Assert.True(HasClick);
    }

    [Fact]
    public void A_button_that_has_begun_to_cost_something_is_another_one_and_an_awaited_click_counts()
    {
        GameObject button = NewButton(default), price = GameObject.NewRect("price", button.Transform);
        SeeIt();
        Click(default);
        // Renewing the price, a child, makes the whole button a new one.
        PointerInput.Renew(price);
        _log.Clear();
        Click(default);
        Assert.DoesNotContain("down", _log);
        // For a click that was waited for: the series is forgotten, and only the time needed to
        // see the button remains.
        PointerInput.ForgetLastClick();
        Play(0.26f);
        Click(default);
        Assert.Contains("down", _log);
    }

    /// <summary>The answer to the first click puts a price on the button while the second one is held.</summary>
    [Fact]
    public void A_press_was_for_what_the_button_did_then()
    {
        GameObject button = NewButton(default), price = GameObject.NewRect("price", button.Transform);
        SeeIt();
        Click(default);
        PointerInput.Press(default);
        Play(0.02f);
        PointerInput.Renew(price);
        _log.Clear();
        // The press began before the price came, so its release gives the "up" that it owes but no
        // click on what the button does now.
        PointerInput.Release(default);
        Play(0.02f);
        // Three taps 0.12 seconds apart go on with the old series and are swallowed. The half
        // second after them ends it, and the next click is heard.
        for (int i = 0; i < 3; i++, Play(0.1f)) Click(default);
        Assert.Equal(["up"], _log);
        Play(0.5f);
        Click(default);
        Assert.True(HasClick);
    }

    /// <summary>
    /// True if a click of any button or count has been written since the log was last cleared.
    /// </summary>
    private bool HasClick => _log.Exists(line => line.StartsWith("click"));

    /// <summary>Within one frame.</summary>
    private static void Click(Vector2 at)
    {
        // Press and release wait together for the one frame below. Callers have to count its 0.02
        // seconds into their pauses.
        PointerInput.Press(at);
        PointerInput.Release(at);
        Play(0.02f);
    }

    /// <summary>It gives way under the finger, and springs back while he taps on.</summary>
    [Theory]
    [InlineData(0.1f, 0.05f, 0.0167f)]
    [InlineData(0.13f, 0.09f, 0.0167f)]
    [InlineData(0.15f, 0.09f, 0.033f)]
    [InlineData(0.3f, 0.09f, 0.0167f)]
    [InlineData(0.13f, 0.09f, 0.1f)]
    public void The_rim_of_a_button_hears_as_its_middle_does(float pause, float hold, float frame)
    {
        const int taps = 30;
        GameObject button = GameObject.NewRect("button", Canvas.Transform);
        button.Rect.Size = new(260, 88);
        button.AddComponent<HitArea>();
        int clicks = 0;
        button.AddComponent<Button>().onClick.AddListener(() => clicks++);
        SeeIt();

        // The button reaches 130 to the side and 44 up, so this is 2 inside its corner, a point
        // that a button drawn smaller under the finger would lose.
        Vector2 rim = new(128, 42);
        float now = 0;
        for (int strokes = 0; strokes < 2 * taps; MainLoop.StepUnseen(frame))
        {
            now += frame;
            // Sends what has fallen due since the last frame, dated back to its true time. With
            // frames of 0.1 seconds several strokes share a frame.
            for (; TimeOf(strokes) <= now; strokes++)
            {
                if (strokes % 2 == 0) PointerInput.Press(rim, ago: now - TimeOf(strokes));
                else PointerInput.Release(rim, ago: now - TimeOf(strokes));
            }
        }
        Assert.Equal(taps, clicks);

        // Even numbers press and odd ones let go; the division is one of integers. With a pause of
        // 0.13 and a hold of 0.09, strokes 0 to 3 come at 0, 0.09, 0.13 and 0.22.
        float TimeOf(int stroke) => stroke / 2 * pause + stroke % 2 * hold;
    }

    [Theory]
    [InlineData(0.85f, false)]
    [InlineData(0.99f, true)]
    public void The_rim_of_a_button_in_a_window_that_grows_was_not_there_before(float scale, bool isMeant)
    {
        GameObject window = GameObject.NewRect("window", Canvas.Transform), button = NewButton(default);
        button.Transform.SetParent(window.Transform);
        button.Rect.Size = new(260, 88);
        window.Transform.LocalScale = new(scale);
        SeeIt();
        window.Transform.LocalScale = Vector3.One;
        Play(0.1f);
        // Half the width is 130. At a scale of 0.85 the button reached only 110.5, so 126 is new
        // ground and the click too early; at 0.99 it reached 128.7 and the spot was there before.
        Click(new(126, 0));
        Assert.Equal(isMeant, HasClick);
    }

    [Fact]
    public void A_window_that_closes_under_the_finger_takes_the_click_with_it()
    {
        GameObject behind = NewButton(default), window = GameObject.NewRect("window", Canvas.Transform);
        window.AddComponent<HitArea>();
        PointerInput.Press(default);
        Play(0.02f);
        // The press went to the window. With the window gone, the release falls on the button
        // behind, which is hovered but hears no click.
        GameObject.Destroy(window);
        PointerInput.Release(default);
        Play(0.02f);
        Assert.DoesNotContain(_log, line => line.StartsWith("click"));
        Assert.True(PointerInput.Hovered == behind);
    }

    [Fact]
    public void Groups_masks_and_hidden_layers_keep_the_pointer_out()
    {
        GameObject button = NewButton(default);
        var group = button.AddComponent<CanvasGroup>();
        Assert.Equal(button, PointerInput.HitTest(default));
        // Without BlocksRaycasts the pointer goes through the group, while a group that is not
        // interactable keeps the button from hearing "down".
        group.BlocksRaycasts = false;
        Assert.Null(PointerInput.HitTest(default));
        group.BlocksRaycasts = true;
        group.Interactable = false;
        SeeIt();
        Tap(new Vector2(0, 0));
        Assert.DoesNotContain("down", _log);

        // One that goes deaf under the finger lets go of it.
        group.Interactable = true;
        Play(1);
        PointerInput.Press(default);
        Play(0.02f);
        // The button gets its "up" without a click, and the release that follows adds no second
        // one.
        group.Interactable = false;
        Play(0.02f);
        PointerInput.Release(default);
        Play(0.02f);
        Assert.Equal(["down", "up"], _log.Where(line => line is not ("enter" or "exit")));

        group.Interactable = true;
        // At scale zero the button has no area left to hit.
        button.Transform.LocalScale = default;
        Assert.Null(PointerInput.HitTest(default));
        button.Transform.LocalScale = Vector3.One;
        Canvas.Shown = false;
        Assert.Null(PointerInput.HitTest(default));
        // Shown belongs to the canvas that the rest of the test works on, so it is switched back
        // before the mask is tried.
        Canvas.Shown = true;

        GameObject mask = GameObject.NewRect("mask", Canvas.Transform);
        mask.Rect.AnchoredPosition = new(100, 0);
        mask.AddComponent<ClipMask>();
        button.Transform.SetParent(mask.Transform);
        Assert.Null(PointerInput.HitTest(default));
    }

    [Fact]
    public void A_press_that_loses_the_focus_ends_without_a_click()
    {
        NewButton(default);
        SeeIt();
        PointerInput.Press(default);
        // Cancel ends the press with "up"; the release after it finds nothing held and stays
        // silent.
        PointerInput.Cancel();
        PointerInput.Release(default);
        Play(0.02f);
        Assert.Equal(["enter", "down", "up"], _log);
    }

    [Fact]
    public void A_release_that_nobody_heard_costs_the_next_click_nothing()
    {
        NewButton(default);
        NewButton(new(200, 0));
        SeeIt();
        PointerInput.Press(default);
        Play(1);
        _log.Clear();
        // The first press never got its release. The new one closes it with "up" before its own
        // "down", and the click still counts as the first of its series.
        Click(new(200, 0));
        Assert.Equal(["exit", "enter", "up", "down", "up", "click1 Left"], _log);
    }

    [Fact]
    public void What_reaches_beyond_the_canvas_is_not_hit_on_the_bars_beside_it()
    {
        // The middle of the button is on the right edge of the canvas. Of its two halves only the
        // inner one is hit: 350 is within the canvas, 370 beyond it.
        GameObject button = NewButton(new(360, 0));
        Assert.Equal(button, PointerInput.HitTest(new(350, 0)));
        Assert.Null(PointerInput.HitTest(new(370, 0)));
    }
}
