/*
 * Brings the client back to the title, by a logout or by a refused login, and checks that the
 * login window is then the only one open. The second test spoils a stored player between two
 * logins.
 */
namespace Kestrune.Tests.Whole;

/// <summary>What a player finds at the title when he leaves, or cannot enter.</summary>
public class LeavingTests : WholeGameTest
{
    [Fact]
    public void A_window_that_was_still_loading_does_not_open_over_the_title()
    {
        EnterGame(Sample.Week);
        UIRoot.ShowUI<GiftCodeUIViewUIView>();
        LoginMgr.Ins.Logout();
        Play(1);
        Assert.Equal([nameof(LoginUIView)], Windows());
    }

    [Theory]
    [InlineData("Profile")]
    [InlineData("AttributeLevels")]
    public void Who_cannot_be_read_is_told_so_each_time_he_tries(string part)
    {
        ExpectError($"part {part} of player");
        string folder = StoreInFiles();
        EnterGame();
        long player = PlayerMgr.Ins.AccountInfo!.PlayerId;
        LoginMgr.Ins.Logout();
        // A lone brace replaces the whole part, which the next login then fails to read. The store
        // is disposed before that login begins.
        using (var store = new Store(folder)) store.Save(player, store.Open(player, []), [new(part, "{")]);
        PeltoSDKMgr.Ins.Init();
        Driver.AwaitTitle();
        UIRoot.CloseSingleUI<NoticeUIView>(true);

        // The second try shows that the first refusal leaves the title usable and that the message
        // comes again.
        for (int tries = 0; tries < 2; tries++)
        {
            LoginMgr.Ins.StartGame();
            Until("he is told", () => Sees("无法进入游戏"));
            Assert.Contains("存档无法读取", TextOf(nameof(DialogTipsBoxUIView)));
            Tap("DialogTipsBoxUIView/确定");
            Assert.Equal([nameof(LoginUIView)], Windows());
        }
    }
}
