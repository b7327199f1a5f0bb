using Kestrune.Client;
using Kestrune.Data;
using Kestrune.Engine;

namespace Kestrune.Tests.Client.Net;

/// <summary>What a player sees before the title can be tapped.</summary>
public sealed class LoadingTests : ClientTest, IDisposable
{
    private const string PackKey = "ConfigPackake/ConfigPackage";

    private readonly string _pack = Path.GetTempFileName();
    private readonly string _built = Assets.FileNames[PackKey];
    private readonly Action<object> _logError = LogUtil.Error;

    public void Dispose()
    {
        Assets.FileNames[PackKey] = _built;
        LoginUIView.ConfigIsInit = true;
        LogUtil.Error = _logError;
        File.Delete(_pack);
    }

    [Fact]
    public void The_bar_only_grows_and_a_broken_pack_can_be_read_again()
    {
        Assets.FileNames[PackKey] = _pack;
        LoginUIView.ConfigIsInit = false;
        LogUtil.Error = _ => { };
        LoginUIView view = UIRoot.ShowUI<LoginUIView>();
        Play(0.5f);
        var bar = Part<Slider>(view, "LoadingSlider");
        Assert.Equal(0, bar.Value);

        // The tables of a test are there already, so this pack brings them nothing.
        var pack = new ConfigPack();
        foreach (IConfigTable table in ConfigMgr.CfgList) pack.Add(table.ConfigPath(), table.RecordType, []);
        File.WriteAllBytes(_pack, pack.ToBytes());
        LogUtil.Error = _logError;
        Tap(SceneTree.Find("btnOK")!.GetComponent<Button>()!);

        var text = Part<Text>(view, "LoadingText");
        float shown = 0;
        for (int frames = 0; text.Content != "点击进入游戏"; frames++)
        {
            Assert.InRange(frames, 0, 200);
            Play(0.02f);
            Assert.InRange(bar.Value, shown, 1);
            shown = bar.Value;
        }
        Assert.True(LoginMgr.Ins.ConfigLoaded);

        UIRoot.CloseSingleUI<LoginUIView>(true);
        Play(0.1f);
        view = UIRoot.ShowUI<LoginUIView>();
        Play(0.1f);
        Assert.Equal("点击进入游戏", Part<Text>(view, "LoadingText").Content);
    }
}
