/*
 * Shows the result of the past season and lets the player collect its reward. Open compares the
 * old level with the new one for the verdict, the sound and the cheers, and hides the place or the
 * reward if the state has none. The "Sure" button only sends the request; the LeagueSeasonReward
 * event closes the window and, on success, opens the sign-up for the next season.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class LeagueClosingUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public IconImage rankIcon = null!, origionLevelIcon = null!, targetLevelIcon = null!;
    public Text rankTxt = null!, origionLevelTxt = null!, targetLevelTxt = null!, verdictTxt = null!;
    public GameObject placeObj = null!, rewardObj = null!, cheers = null!;
    public CommonRewardList rewardList = null!;
}

/// <summary>How the last season ended: place, old and new division, and the chest to collect.</summary>
public sealed class LeagueClosingUIView : BaseUI<LeagueClosingUIBingding>
{
    private const float OpeningSeconds = 0.2f;

    protected override string _resKey => "UIAssets/League/LeagueClosingUIView";

    public override object[] SampleArgs =>
    [
        new S2CLeaguesState
        {
            // LastSeasonLevel is left at its default of 0, so the sample has a change of 1 - 0 = 1
            // and shows a promotion.
            PromotionLevel = 1,
            LastSeasonPlayerInfo = new LeaguesPlayer { Rank = 2 },
            SeasonReward = { new ShowItem { ItemConfigId = ItemId.LeagueGear, Count = 320 } },
        },
    ];

    /// <summary>[the season's state]</summary>
    protected override void Open(object[] args)
    {
        var state = (S2CLeaguesState)args[0];
        ShowDivision(state.LastSeasonLevel, _uib.origionLevelIcon, _uib.origionLevelTxt);
        ShowDivision(state.PromotionLevel, _uib.targetLevelIcon, _uib.targetLevelTxt);
        // A higher level is the better division: from 2 to 3 gives 1, a promotion, and from 3 to 2
        // gives -1, a relegation.
        int change = state.PromotionLevel - state.LastSeasonLevel;
        _uib.verdictTxt.Content = change switch { > 0 => "晋级成功！", 0 => "段位不变", _ => "遗憾降级，下次再战" };
        _uib.cheers.SetActive(change > 0);
        SoundMgr.Ins.PlayByAudioId(change > 0 ? SoundId.Victory : SoundId.Chest);

        _uib.placeObj.SetActive(state.LastSeasonPlayerInfo != null);
        // A player without an entry has no place. The 0 lets the following lines run without a
        // null check while placeObj is hidden.
        int rank = state.LastSeasonPlayerInfo?.Rank ?? 0;
        _uib.rankTxt.Content = $"{rank}";
        // Places 1 to 3 are shown by the icon alone; from 4 on the number appears as well.
        _uib.rankTxt.GameObject.SetActive(rank > LeagueItem.Medals);
        _uib.rankIcon.SetIconKey(LeagueMgr.Ins.GetRankIcon(rank));

        _uib.rewardObj.SetActive(state.SeasonReward.Count > 0);
        // The reward list is filled after the same number of seconds as this motion takes, so its
        // items come when the window has opened.
        PopupMotion.Enter(_uib.window, from: 0.3f, OpeningSeconds);
        if (state.SeasonReward.Count > 0)
            After(OpeningSeconds, () => _uib.rewardList.ShowItemRewardList(state.SeasonReward, showCount: true));
    }

    protected override void AddEvent()
    {
        ListenToFlags((flag, _) =>
        {
            // The window stays open until the answer arrives, as EnterLeague needs its result.
            if (flag == "Sure") LeagueMgr.Ins.RequestLeagueSeasonReward();
        });
        Listen<bool>(EventID.LeagueSeasonReward, EnterLeague);
    }

    private static void ShowDivision(int level, IconImage badge, Text name)
    {
        RankingMatchDivisionConfig division = LeagueMgr.Ins.DivisionOf(level);
        badge.SetIconKey(division.DivisionImage);
        name.Content = division.Division;
    }

    private void EnterLeague(bool success)
    {
        // Closes on either answer, but only a success leads on to LeagueReadyUIView.
        Close(true);
        if (success) UIRoot.ShowUI<LeagueReadyUIView>();
        else LogUtil.Debug("领取联赛结算奖励失败！！！！！！！！！！！！！！！");
    }
}
