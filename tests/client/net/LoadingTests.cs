/*
 * Puts the client through its loading phase, from reading the settings pack to the moment the
 * login view says that the title can be tapped. The tests first change shared static state (the
 * pack's file name, a gift cell key, the flag that settings are loaded, the open preferences) and
 * then show the view, which starts the loading. Frames are then played by hand while the bar and
 * its text are watched. File name and cell key are put back in Dispose, since the tables outlive a
 * single test.
 */
namespace Kestrune.Tests.Client.Net;

/// <summary>What a player sees before the title can be tapped.</summary>
public sealed class LoadingTests : ClientTest, IDisposable
{
    private const string PackKey = GameLoader.ConfigKey;

    /// <summary>
    /// GetTempFileName creates the file with no bytes in it, so the pack exists but can't be read
    /// as one until the test writes real bytes.
    /// </summary>
    private readonly string _pack = Path.GetTempFileName();
    /// <summary>
    /// Saved while the test object is built, before a test body can replace either entry.
    /// </summary>
    private readonly string _built = Assets.FileNames[PackKey];
    private readonly string _firstCell = ShopUtil.CellKeys[0];

    public void Dispose()
    {
        Assets.FileNames[PackKey] = _built;
        ShopUtil.CellKeys[0] = _firstCell;
        File.Delete(_pack);
    }

    [Fact]
    public void The_bar_only_grows_and_a_broken_pack_can_be_read_again()
    {
        Assets.FileNames[PackKey] = _pack;
        // Cleared before the view is shown, so that the settings are read again from the path set
        // just above.
        GameLoader.ConfigIsInit = false;
        ExpectError(PackKey);
        LoginUIView view = UIRoot.ShowUI<LoginUIView>();
        Play(0.5f);
        var bar = Part<Slider>(view, "LoadingSlider");
        Assert.Equal(0, bar.Value);

        // The good pack goes to the same path, so the retry needs no new file name.
        File.WriteAllBytes(_pack, ConfigPack.ReadBuilt().ToBytes());
        Tap(Sight.Find("重试").Rect.CanvasArea.Center);

        var text = Part<Text>(view, "LoadingText");
        // The last value seen is the lower bound of the next check: the bar may stand still, but
        // 0.4 followed by 0.3 fails.
        float shown = 0;
        for (int frames = 0; text.Content != "点击进入游戏"; frames++)
        {
            // At 0.02 seconds a frame this allows about four seconds of play before the loop is
            // given up.
            Assert.InRange(frames, 0, 200);
            Play(0.02f);
            Assert.InRange(bar.Value, shown, 1);
            shown = bar.Value;
        }
        Assert.True(LoginMgr.Ins.ConfigLoaded);

        // The second view opens after the loading is done, so it has to show the finished state
        // within 0.1 seconds instead of starting at 0.
        UIRoot.CloseSingleUI<LoginUIView>(true);
        Play(0.1f);
        view = UIRoot.ShowUI<LoginUIView>();
        Play(0.1f);
        Assert.Equal("点击进入游戏", Part<Text>(view, "LoadingText").Content);
        Assert.Equal(1, Part<Slider>(view, "LoadingSlider").Value);
    }

    [Fact]
    public void Nobody_waits_for_settings_that_are_closed_to_him()
    {
        // The path is a folder, so it can't be opened as a file.
        PlayerPrefs.Open(Path.GetTempPath());  // like a file without rights
        GameLoader.ConfigIsInit = false;
        UIRoot.ShowUI<LoginUIView>();
        Until("the title can be tapped", () => Sees("点击进入游戏"), seconds: 4);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_testers_see_where_the_servers_are_picked(bool isTester)
    {
        if (isTester) DebugOverlay.Create();
        UIRoot.ShowUI<LoginUIView>();
        Play(0.5f);
        Assert.Equal(isTester, Sees("ServerDropList"));
        if (!isTester) return;
        Tap("ServerDropList");
        Tap("本机");
        Assert.Equal("ws://localhost:8001/kestrune", UIRoot.GetSingleUI<LoginUIView>()!.transform!.Find("ServerUri")!.GetComponent<InputField>()!.Content);
    }

    [Fact]
    public void Views_item_cells_and_gift_cells_make_27_steps()
    {
        int steps = 0;
        // Precache returns the number of steps at once and calls back for each one done. Comparing
        // both with 27 catches a missing callback as well as a doubled one.
        int announced = GameLoader.Precache(() => steps++);
        Play(0.5f);
        Assert.Equal((27, 27), (announced, steps));
    }

    [Fact]
    public void A_gift_cell_that_fails_to_load_does_not_hold_up_the_title()
    {
        const string Missing = "UIAssets/Shop/ItemPrefabs/Gone";
        // Just the first key is broken; the key at index 1 stays as it was and shows at the end
        // that other cells still load.
        ShopUtil.CellKeys[0] = Missing;
        GameLoader.ConfigIsInit = false;
        ExpectError(Missing);

        UIRoot.ShowUI<LoginUIView>();
        Until("the title can be tapped", () => Sees("点击进入游戏"));
        Assert.Null(ShopUtil.Ins.CreateGiftItem(Missing, Canvas.Transform));
        Assert.NotNull(ShopUtil.Ins.CreateGiftItem(ShopUtil.CellKeys[1], Canvas.Transform));
    }
}
