/*
 * Exercises the views that lie over others: tips, dialogs, warnings, the busy overlay and the
 * fade. They are shown through UIRoot, time moves with Play, and a view counts as gone when its
 * transform or its entry in UIRoot is null. Many tests act twice within a moment, since the risk
 * here is an old timer, animation or tap that still works on a view which was answered, replaced
 * or shown again.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.UI;

public class PopupTests : ClientTest
{
    [Fact]
    public void A_new_tip_takes_the_place_of_the_old_and_stays_two_seconds()
    {
        UIRoot.ShowUI<FlyTipsUIView>("一");
        Play(1.5f);
        Assert.Equal("一", Sight.Tip);
        UIRoot.ShowUI<FlyTipsUIView>("二");
        // By now 3.4 s have passed since the first tip. If its timer still ran, it would have
        // taken the second tip away.
        Play(1.9f);
        Assert.Equal("二", Sight.Tip);
        Play(0.2f);
        Assert.Null(Sight.Tip);

        // Code 0 shows no tip, while a code without a text shows the number itself.
        CommonMgr.Ins.OpenTips(0);
        Play(0.1f);
        Assert.Null(Sight.Tip);
        CommonMgr.Ins.OpenTips(987654);
        Play(0.1f);
        Assert.Equal("未知错误[987654]", Sight.Tip);
    }

    [Fact]
    public void A_change_of_power_keeps_off_an_open_window_while_a_refusal_stays_in_the_middle()
    {
        // As in the game, its instance is kept from tip to tip.
        SpriteUtil.PrecacheUIGameObject(null);
        Play(0.1f);
        // Measured while no window is open, as the yardstick for the later heights.
        float middle = HeightOfTip("战力", "12", true);
        UIRoot.ShowUI<GiftCodeUIViewUIView>();
        Play(0.5f);
        // This tip was there before the window, so it has to move out of the way when one opens.
        // Lower on the screen means a smaller Y.
        Assert.True(Height(UIRoot.GetSingleUI<FlyTipsUIView>()!) < -560, "also when the window opens under it");
        Assert.True(HeightOfTip("战力", "12", true) < -560, "below the highest window");
        Assert.Equal(middle, HeightOfTip("金币不足"));

        HeightOfTip("战力", "12", false);
        Assert.Equal("战力 ▼12", Sight.Tip);
        HeightOfTip("战力", "12", true);
        Assert.Equal("战力 ▲12", Sight.Tip);
        UIRoot.CloseSingleUI<GiftCodeUIViewUIView>(true);
        // Long enough for the last tip to end, so the next one starts afresh.
        Play(3);
        Assert.Equal(middle, HeightOfTip("金币不足"));

        // The third word picks the arrow, true for up and false for down. A lone text is a plain
        // refusal. The short wait gives the banner time to take its place.
        float HeightOfTip(params object[] words)
        {
            FlyTipsUIView tip = UIRoot.ShowUI<FlyTipsUIView>(words);
            Play(0.1f);
            return Height(tip);
        }

        static float Height(FlyTipsUIView tip) => Part<RectTransform>(tip, "banner").CanvasArea.Center.Y;
    }

    [Fact]
    public void A_tap_beside_a_window_closes_it_but_not_the_one_that_follows_its_opening_at_once()
    {
        Vector2 beside = new(0, -620);
        Tap(beside);
        GameSettingUIView view = UIRoot.ShowUI<GameSettingUIView>();
        Play(0.1f);
        // Just 0.1 s after the opening, this tap still belongs to the moment before and must not
        // close the window. The same tap later on does.
        Tap(beside);
        Play(0.5f);
        Assert.NotNull(view.transform);
        Tap(Vector2.Zero);
        Play(0.5f);
        Assert.NotNull(view.transform);
        Tap(beside);
        Play(0.5f);
        Assert.Null(view.transform);
    }

    [Fact]
    public void Escape_closes_the_front_window_only_and_none_below_a_question()
    {
        GameSettingUIView below = UIRoot.ShowUI<GameSettingUIView>();
        Play(0.1f);
        NoticeUIView front = UIRoot.ShowUI<NoticeUIView>();
        Play(0.5f);
        Keyboard.Press(Key.Escape);
        Play(0.5f);
        Assert.Null(front.transform);
        Assert.NotNull(below.transform);

        // The question lies in front now, so Escape must not reach through it to the window below.
        UIRoot.ShowTipsBox("标题", "内容", OkBoxType.OK, null, null);
        Play(0.5f);
        Keyboard.Press(Key.Escape);
        Play(0.5f);
        Assert.NotNull(below.transform);
    }

    [Fact]
    public void A_dialog_answers_once_even_when_it_is_tapped_twice()
    {
        int yes = 0, no = 0;
        UIRoot.ShowTipsBox("标题", "内容", OkBoxType.OK_CANCEL, () => yes++, () => no++, okText: "好");
        Play(0.5f);
        var button = SceneTree.Find("btnOK")!.GetComponent<Button>()!;
        Assert.Equal("好", button.Transform.Find("okBtnText")!.GetComponent<Text>()!.Content);
        // Invoked directly and twice in one frame, before the dialog can disappear, so the dialog
        // itself has to ignore the second answer.
        button.onClick.Invoke();
        button.onClick.Invoke();
        Play(0.02f);
        Assert.Equal((1, 0), (yes, no));
        Assert.Null(SceneTree.Find("btnOK"));

        UIRoot.ShowTipsBox("标题", "内容", OkBoxType.OK_CANCEL, () => yes++, () => no++);
        Play(0.5f);
        Tap("取消");
        Assert.Equal((1, 1), (yes, no));
    }

    [Fact]
    public void A_question_silenced_today_is_taken_as_a_yes()
    {
        // The number is also the end of the key under which the silenced day is stored, see below.
        var question = (OkBoxMentionType)7;
        int yes = 0;
        void Ask() => UIRoot.ShowTipsBox("标题", "内容", OkBoxType.OK, () => yes++, null, question);

        Ask();
        Play(0.5f);
        // The toggle is set before the answer, because the answer closes the box.
        Tap(SceneTree.Find("mentionTodayToggle")!.GetComponent<Toggle>()!);
        Tap(SceneTree.Find("btnOK")!.GetComponent<Button>()!);
        Assert.Equal(1, yes);
        Ask();
        Play(0.5f);
        // The callback ran without a box being shown.
        Assert.Equal(2, yes);
        Assert.Null(SceneTree.Find("btnOK"));
        // Stores a day that is not the current one. The question is then shown again and waits, so
        // the count stays at 2.
        PlayerPrefs.SetString("Kestrune_OkBox_Mention_7", "2024-3-7");
        Ask();
        Play(0.5f);
        Assert.Equal(2, yes);
    }

    [Fact]
    public void The_busy_overlay_shows_its_spinner_late_and_ends_by_itself()
    {
        WaitingUIView overlay = UIRoot.ShowUI<WaitingUIView>(3);
        GameObject spinner = overlay.transform!.Find("delayGo")!.GameObject;
        // No spinner after 0.2 s, but one after 0.4 s, so short waits don't flicker. At 3.1 s the
        // limit of 3 given above has passed.
        Play(0.2f);
        Assert.False(spinner.ActiveSelf);
        Play(0.2f);
        Assert.True(spinner.ActiveSelf);
        Play(2.7f);
        Assert.Null(UIRoot.GetSingleUI<WaitingUIView>());
    }

    [Fact]
    public void The_overlay_can_be_closed_and_shown_again_in_one_frame()
    {
        UIRoot.ShowUI<WaitingUIView>();
        // No frame lies between the calls, so a close that is carried out late must not take the
        // new overlay with it.
        UIRoot.CloseSingleUI<WaitingUIView>(true);
        UIRoot.ShowUI<WaitingUIView>();
        Play(0.1f);
        Assert.NotNull(UIRoot.GetSingleUI<WaitingUIView>()?.transform);
    }

    [Fact]
    public void The_fade_stays_when_it_is_shown_again_while_it_goes()
    {
        UIRoot.ShowUI<LoadingFadeUIView>();
        Play(0.2f);
        UIRoot.CloseSingleUI<LoadingFadeUIView>(true);
        // Stops in the middle of fading out. Shown again, the fade has to return to full opacity
        // instead of being finished off by the old animation.
        Play(0.04f);
        UIRoot.ShowUI<LoadingFadeUIView>();
        Play(0.5f);
        Assert.Equal(255, Part<Image>(UIRoot.GetSingleUI<LoadingFadeUIView>()!, "blackTex").Color.A);
    }

    [Fact]
    public void A_warning_confirms_once_and_shrinks_away()
    {
        int confirmed = 0;
        UIRoot.ShowUI<WarningUIView>("内容").OnConfirmChange = () => confirmed++;
        Play(0.5f);
        var button = SceneTree.Find("ChangeBtn")!.GetComponent<AnimatedButton>()!;
        Tap(button);
        // The second tap comes while the window is already on its way out and must not confirm
        // again.
        Tap(button);
        Play(0.4f);
        Assert.Equal(1, confirmed);
        Assert.Null(UIRoot.GetSingleUI<WarningUIView>());

        UIRoot.ShowUI<WarningUIView>("内容").OnConfirmChange = () => confirmed++;
        Play(0.5f);
        Tap("CancelBtn");
        // The count is still 1, as cancelling closes the window without confirming.
        Assert.Equal((1, false), (confirmed, IsOpen<WarningUIView>()));
    }
}
