/*
 * Drives the settings window and the idle lock screen with taps, pulls and played time, and checks
 * the address that GmSettings builds. A window is given half a second of play after it is shown,
 * before its parts are used. Clearing MgrControl stands for a new start, so what the window shows
 * afterwards must come from storage. Pull is the hand that drags the lock screen's slider.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.Player;

public class SettingTests : ClientTest
{
    [Fact]
    public void What_is_switched_off_stays_off_the_next_time()
    {
        GameSettingUIView view = UIRoot.ShowUI<GameSettingUIView>();
        Play(0.5f);
        Assert.True(Part<Toggle>(view, "time_20_Toggle").IsOn);
        // Voice and shake are switched off while sound is left alone; its toggle must still be on
        // after the restart, which shows that the toggles are stored separately.
        foreach (string name in (string[])["tgBtn_voice", "tgBtn_shake"]) Tap(Part<ToggleButton>(view, name));
        Tap(Part<Toggle>(view, "time_never_Toggle"));
        Tap(Part<FlagButton>(view, "closeBtn"));
        Play(0.5f);
        Assert.Null(view.transform);

        // As after a new start of the program: only what was stored is left.
        MgrControl.Ins.Clear();
        view = UIRoot.ShowUI<GameSettingUIView>();
        Play(0.5f);
        Assert.Equal((false, true, false), (Part<ToggleButton>(view, "tgBtn_voice").isChecked,
            Part<ToggleButton>(view, "tgBtn_sound").isChecked, Part<ToggleButton>(view, "tgBtn_shake").isChecked));
        Assert.True(Part<Toggle>(view, "time_never_Toggle").IsOn);
        Assert.Equal((4, false), (GameIdleMgr.Ins.GameIdleType, GameSettingMgr.Ins.IsOnShake));
        Tap(Part<ToggleButton>(view, "tgBtn_sound"));
        Assert.Equal((false, false), (SoundMgr.Ins.IsMusic(), SoundMgr.Ins.IsSound()));
    }

    [Theory]
    [InlineData("OpenUser", nameof(UserRegistrationProtocolUIView))]
    [InlineData("OpenPrivacy", nameof(PrivacyClauseUIView))]
    public void Who_agrees_plays_on_and_only_who_refuses_leaves_the_game(string link, string text)
    {
        Open<GameSettingUIView>();
        // Consent merely closes the text, so the same link can be opened again for the refusal,
        // which is what sets HasQuit.
        Tap(link);
        Tap($"{text}/Consent");
        Assert.Equal((false, false), (Sees(text), MainLoop.HasQuit));
        Tap(link);
        Tap($"{text}/Refuse");
        Assert.True(MainLoop.HasQuit);
    }

    [Fact]
    public void The_lock_screen_comes_after_a_minute_and_opens_when_the_hero_is_pulled_across()
    {
        GameIdleMgr.Ins.Initialize();
        GameIdleMgr.Ins.SetCheckSetting(1);
        // The tap restarts the count: 80 seconds have passed in all but 40 since the tap, so no
        // lock screen yet. Another 21 make 61, just over the one minute set above.
        Play(40);
        Tap(Vector2.Zero);
        Play(40);
        Assert.Null(UIRoot.GetSingleUI<IdleUIView>());
        Play(21);
        IdleUIView view = UIRoot.GetSingleUI<IdleUIView>()!;
        Canvas game = UIRoot.GetLayer(UILayer.Default).GameObject.GetComponent<Canvas>()!;
        // The game's canvas is hidden while the lock screen is up and has to be shown again when
        // it opens.
        Assert.False(game.Shown);

        // A half-hearted pull slides back; a whole one opens.
        Pull(view, 200);
        Play(0.5f);
        // The slider must be back at 0 and usable again, or the second pull would have nothing to
        // take hold of.
        Assert.Equal((0f, true), (Part<SliderEx>(view, "unlockSlider").Value, Part<SliderEx>(view, "unlockSlider").Interactable));
        Pull(view, 330);
        Assert.Null(UIRoot.GetSingleUI<IdleUIView>());
        Assert.True(game.Shown);
        // Unlocking starts the idle count afresh, so the screen returns after another minute.
        Play(61);
        Assert.NotNull(UIRoot.GetSingleUI<IdleUIView>());
    }

    private static void Pull(IdleUIView view, float way)
    {
        // The handle's centre is read at each pull because the handle moves. The way is covered in
        // ten equal moves, 20 units each for a pull of 200, with a moment of play between press,
        // moves and release.
        Vector2 from = Part<RectTransform>(view, "Handle").CanvasArea.Center;
        PointerInput.Press(from);
        Play(0.02f);
        for (int step = 1; step <= 10; step++) PointerInput.Move(from + new Vector2(way * step / 10, 0));
        Play(0.02f);
        PointerInput.Release(from + new Vector2(way, 0));
        Play(0.02f);
    }

    /// <summary>
    /// The gate's scheme picks http for ws and https for wss, port 8001 becomes 8003 while another
    /// port is kept, and a host that is not empty replaces the gate's. Names are escaped, so
    /// "7&amp;account=8" stays one account value instead of adding a second parameter.
    /// </summary>
    [Theory]
    [InlineData("ws://game.example:8001/kestrune", "", "http://game.example:8003/gm")]
    [InlineData("wss://game.example:8001/kestrune", "gm.example", "https://gm.example:8003/gm")]
    [InlineData("ws://127.0.0.1:40123/kestrune", "", "http://127.0.0.1:40123/gm")]
    public void Commands_go_beside_the_gate_and_name_one_account(string gate, string host, string address) =>
        Assert.Equal($"{address}?username=t%26x&passwd=p%3D%23&account=7%26account%3D8",
            new GmSettings("t&x", "p=#", host).Address(gate, "7&account=8"));
}
