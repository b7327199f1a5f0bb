/*
 * Fills and runs the personal panel. Opening it grows the window and calls Refresh, which writes
 * the figure, name, level, power, id, version and progress lines from the managers into the
 * widgets of the binding. Nothing here listens for changes in those managers, so a panel that
 * stays open shows later values only after another Refresh. Flags from the panel come in through
 * AddEvent and end in FlagEvent, which closes the window, opens another one or tells the player
 * something.
 */
using System.Globalization;
using System.Numerics;

namespace Kestrune.Client;

/// <summary>A line of the personal panel: what it counts, and how far that is.</summary>
public sealed class PersonalInfoItem : UIParts
{
    public Text infoName = null!, infoProgress = null!;
}

public sealed class PersonalUIBingding : BaseUIBinding
{
    public RectTransform window = null!, fightIcon = null!;
    public FigureImage heroSpine = null!;
    public Text playerLevelTxt = null!, playerNameTxt = null!, powerTxt = null!, playerIdTxt = null!, gameVersionTxt = null!;
    public PersonalInfoItem[] InfoItems = [];
}

/// <summary>Who the player is and how far he has come as it opens, and the ways to notice, settings and gift codes.</summary>
public sealed class PersonalUIView : BaseUI<PersonalUIBingding>
{
    protected override string _resKey => "UIAssets/Personal/PersonalUIView";

    protected override void AddEvent() => ListenToFlags((flag, _) => FlagEvent(flag));

    protected override void Open(object[] args)
    {
        OpenWindow();
        Refresh();
    }

    public void OpenWindow()
    {
        Grow(_uib.window);
        NumberMotion.Breathe(_uib.fightIcon);
    }

    public void CloseWindow() => Shrink(_uib.window);

    public void Refresh()
    {
        _uib.heroSpine.Figure = ItemConfigTable.Ins.GetHeroSpinePath(HeroMgr.Ins.Dresses);
        // The name in the login answer comes first. The locally kept one steps in when there is no
        // answer or its name is null, but not when that name is merely empty.
        _uib.playerNameTxt.Content = PlayerMgr.Ins.AccountInfo?.Name ?? PersonalMgr.Ins.PlayerName;
        _uib.playerLevelTxt.Content = $"LV.<size=30><color=#FFC729>{HeroMgr.Ins.GetHeroTotalLevel()}</color></size>";
        // Before there is a player, the power reads as zero.
        _uib.powerTxt.Content = AttrUtil.Short(GameRules.player?.Fight ?? BigInteger.Zero);
        _uib.playerIdTxt.Content = (PlayerMgr.Ins.AccountInfo?.PlayerId ?? 0).ToString(CultureInfo.InvariantCulture);
        _uib.gameVersionTxt.Content = GameConfig.ClientVersion;

        (string Name, string Progress)[] lines =
        [
            ("主线关卡进度：", MainStageMgr.Ins.GetTopStageName),
            ("拥有英雄：当前数量/目前游戏推出数量", $"{HeroMgr.Ins.GetCurrentCount()}/{HeroMgr.Ins.GetTotalCount()}"),
            ("已发现物资：已发现数量/总数", $"{SuppliesMgr.Ins.FoundCount}/{SuppliesMgr.Ins.TotalCount}"),
            ("已拥有星际珍品：已购买数量/总数", $"{TreasureMgr.Ins.FoundCount}/{TreasureMgr.Ins.AllTreasureCount}"),
            ("已到达矿山深度：", $"{MinePitMgr.Ins.Deep}m"),
            ("丧失之王最高记录：", $"{DungeonMgr.Ins.DungeonDic.GetValueOrDefault(DungeonConfigTable.Zombie)?.BossLevelRecord ?? 0}"),
        ];
        // Labels and progress go to the items by position alone, so the binding must hold at least
        // six items in the order wanted on screen; with fewer, the index throws.
        for (int i = 0; i < lines.Length; i++)
            (_uib.InfoItems[i].infoName.Content, _uib.InfoItems[i].infoProgress.Content) = lines[i];
    }

    public void FlagEvent(string flag)
    {
        // A flag without a case is ignored.
        switch (flag)
        {
            case "Close": CloseWindow(); break;
            case "OpenNameEditor": Asking.Tell("改名功能暂未开放~"); break;
            case "OpenNotice": UIRoot.ShowUI<NoticeUIView>(); break;
            case "OpenSetting": UIRoot.ShowUI<GameSettingUIView>(); break;
            case "OpenSdk": UIRoot.ShowUI<GiftCodeUIViewUIView>(); break;
        }
    }
}
