/*
 * Logs a player out in various situations and checks what the title shows, or which settings hold
 * once the player is back. The tests play the game through inherited helpers such as EnterGame,
 * Play and Tap. ShownViews lists what is still visible, and ComeBack enters the game again from
 * the title.
 */
namespace Kestrune.Tests.Client.Net;

/// <summary>A player is thrown out to the title in the middle of something, and comes back.</summary>
public class LeavingTests : GameTest
{
    [Fact]
    public void An_open_question_goes_unanswered()
    {
        EnterGame();
        bool isAnswered = false;
        // Both buttons set the same flag, so a logout that ran either callback would fail the
        // test.
        UIRoot.ShowTipsBox("提示", "是否继续？", OkBoxType.OK_CANCEL, () => isAnswered = true, () => isAnswered = true);
        Play(0.5f);
        LoginMgr.Ins.Logout();
        Play(0.5f);
        Assert.False(isAnswered || Sees("是否继续？"));
    }

    [Fact]
    public void The_title_leads_to_the_notice_and_to_whom_the_game_is_for()
    {
        EnterGame();
        LoginMgr.Ins.Logout();
        PeltoSDKMgr.Ins.Init();
        Driver.AwaitTitle();
        Play(1);
        foreach ((string button, string window) in new[] { ("Notice", nameof(NoticeUIView)), ("AgeTipsBtn", nameof(AgeTipsUIView)) })
        {
            Tap(button);
            Assert.True(Sees(window), button);
            Hands.Press(Key.Escape);
        }
    }

    [Fact]
    public void Skills_go_on_casting_themselves_for_a_player_who_has_a_place_for_one()
    {
        EnterGame(Sample.Week);
        GameSettingMgr.Ins.SetAutoSkill(true);
        LoginMgr.Ins.Logout();
        ComeBack();
        Assert.True(GameSettingMgr.Ins.IsAutoSkill);
    }

    [Fact]
    public void Who_has_no_place_for_a_skill_yet_switches_nothing_off_for_another_player_of_this_machine()
    {
        // As an earlier version has left it.
        PlayerPrefs.SetInt("IsAutoSkill", 1);
        EnterGame(Sample.Week);
        Assert.True(GameSettingMgr.Ins.IsAutoSkill);
        // Kept because ChangePlayer puts another SDK in its place; setting it back before the next
        // login brings the first player back.
        INativeSdk first = PeltoSDKMgr.Sdk;
        Driver.ChangePlayer(Sample.New);
        Assert.False(GameSettingMgr.Ins.IsAutoSkill);
        PeltoSDKMgr.Sdk = first;
        Driver.LogOutAndIn();
        Assert.True(GameSettingMgr.Ins.IsAutoSkill);
    }

    [Fact]
    public void No_view_stays_over_the_title_or_fails_on_the_way_out()
    {
        EnterGame(Sample.Week);
        foreach (Type view in Views.All.Except([typeof(IdleUIView), typeof(LoginUIView)]))
        {
            Driver.Open(view);
            LoginMgr.Ins.Logout();
            Play(1);
            string[] shown = [.. ShownViews().Except(["GuideUIView", nameof(GlobalItemTipUIView), nameof(LoginUIView)])];
            Assert.True(shown.Length == 0, $"after {view.Name}: {string.Join(", ", shown)}");
            // The next view has to be opened from inside the game again, not from the title.
            ComeBack();
        }
    }

    /// <summary>
    /// Looks only at the direct children of each layer and at their own active flag.
    /// </summary>
    private static IEnumerable<string> ShownViews() =>
        from layer in Enum.GetValues<UILayer>()
        from view in UIRoot.GetLayer(layer).Children
        where view.GameObject.ActiveSelf
        select view.GameObject.Name;

    private static void ComeBack()
    {
        Tap("StartBtn");
        // The main view can be open while the loading fade still is, so both are checked.
        Until("the main screen is back", () => IsOpen<MainUIView>() && !IsOpen<LoadingFadeUIView>());
    }
}
