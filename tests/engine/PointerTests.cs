using System.Numerics;

namespace Kestrune.Tests.Engine;

public class PointerTests : SceneTest
{
    private readonly List<string> _log = [];

    private sealed class Ear : Component, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick
    {
        public List<string> Log = null!;
        public void OnPointerEnter(PointerEvent e) => Log.Add("enter");
        public void OnPointerExit(PointerEvent e) => Log.Add("exit");
        public void OnPointerDown(PointerEvent e) => Log.Add("down");
        public void OnPointerUp(PointerEvent e) => Log.Add("up");
        public void OnPointerClick(PointerEvent e) => Log.Add($"click{e.ClickCount} {e.Button}");
    }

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
        PointerInput.Press(new(0, 0));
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
        for (int i = 0; i < 2; i++)
        {
            PointerInput.Press(default);
            PointerInput.Release(default);
            Play(0.02f);
        }
        Play(1);
        Tap(new Vector2(0, 0), PointerButton.Right);
        Assert.Equal(["click1 Left", "click2 Left", "click1 Right"], _log.Where(line => line.StartsWith("click")));
    }

    [Theory]
    [InlineData(0.1f, 0, false)]
    [InlineData(0.5f, 0, false)]
    [InlineData(0.1f, 30, true)]  // another spot
    [InlineData(0.6f, 0, true)]
    public void The_second_half_of_a_double_click_never_hits_what_has_come_since(float pause, float aside, bool isHit)
    {
        NewButton(default);
        Click(default);
        GameObject window = NewButton(default);
        Play(pause);
        _log.Clear();
        Click(new(aside, 0));
        Assert.Equal(isHit, _log.Contains("down"));
        Assert.Equal(isHit, _log.Exists(line => line.StartsWith("click")));

        // Nor what the window has hidden until then; and its own button is known from then on.
        Play(1);
        Click(default);
        window.SetActive(false);
        _log.Clear();
        Click(default);
        window.SetActive(true);
        Assert.DoesNotContain("down", _log);
        Click(default);
        Assert.Contains("down", _log);
    }

    [Fact]
    public void A_button_that_has_begun_to_cost_something_is_another_one_and_an_awaited_click_counts()
    {
        GameObject button = NewButton(default), price = GameObject.NewRect("price", button.Transform);
        Click(default);
        PointerInput.Renew(price);
        _log.Clear();
        Click(default);
        Assert.DoesNotContain("down", _log);
        PointerInput.ForgetLastClick();
        Click(default);
        Assert.Contains("down", _log);
    }

    /// <summary>Within one frame.</summary>
    private static void Click(Vector2 at)
    {
        PointerInput.Press(at);
        PointerInput.Release(at);
        Play(0.02f);
    }

    [Fact]
    public void A_window_that_closes_under_the_finger_takes_the_click_with_it()
    {
        GameObject behind = NewButton(default), window = GameObject.NewRect("window", Canvas.Transform);
        window.AddComponent<HitArea>();
        PointerInput.Press(default);
        Play(0.02f);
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
        group.BlocksRaycasts = false;
        Assert.Null(PointerInput.HitTest(default));
        group.BlocksRaycasts = true;
        group.Interactable = false;
        Tap(new Vector2(0, 0));
        Assert.DoesNotContain("down", _log);

        group.Interactable = true;
        Canvas.Shown = false;
        Assert.Null(PointerInput.HitTest(default));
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
        PointerInput.Press(default);
        PointerInput.Cancel();
        PointerInput.Release(default);
        Play(0.02f);
        Assert.Equal(["enter", "down", "up"], _log);
    }

    [Fact]
    public void What_reaches_beyond_the_canvas_is_not_hit_on_the_bars_beside_it()
    {
        GameObject button = NewButton(new(360, 0));
        Assert.Equal(button, PointerInput.HitTest(new(350, 0)));
        Assert.Null(PointerInput.HitTest(new(370, 0)));
    }
}
