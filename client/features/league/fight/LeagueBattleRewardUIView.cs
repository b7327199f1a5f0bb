/*
 * Shows the two rewards of a league fight and leads on to the ranking. Open fills one icon and one
 * amount for each reward, told apart only by their position in the list. The close button does not
 * close the window itself: Continue asks for fresh ranking data, and the LeagueSeasonRankDetail
 * event then closes it and opens LeagueUIView.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class LeagueBattleRewardUIBingding : BaseUIBinding
{
    public IconImage sourceIcon = null!, currencyIcon = null!;
    public Text sourceTxt = null!, currencyTxt = null!;
    public FlagButton closeBtn = null!;
}

/// <summary>The score and the gear that a fight has earned. It leads back to the ranking.</summary>
public sealed class LeagueBattleRewardUIView : BaseUI<LeagueBattleRewardUIBingding>
{
    private const int RulesGuide = 113;

    protected override string _resKey => "UIAssets/League/LeagueBattleRewardUIView";

    public override object[] SampleArgs =>
    [
        new List<ShowItem>
        {
            new() { ItemConfigId = LeagueMgr.Ins.LeagueScoreId, Count = 82 },
            new() { ItemConfigId = LeagueMgr.Ins.LeagueGearId, Count = 20 },
        },
    ];

    /// <summary>[rewards: the score, then the gear]</summary>
    protected override void Open(object[] args)
    {
        if (args is [List<ShowItem> rewards])
        {
            // A list that is too short yields null here, and ShowReward then hides that entry
            // instead of failing on the index.
            ShowReward(rewards.ElementAtOrDefault(0), _uib.sourceIcon, _uib.sourceTxt);
            ShowReward(rewards.ElementAtOrDefault(1), _uib.currencyIcon, _uib.currencyTxt);
        }
        SoundMgr.Ins.PlayByAudioId(SoundId.RewardMany);
        if (!GuideMgr.Ins.IsCompleteGuide(RulesGuide)) GuideMgr.Ins.RequestStartGuide(RulesGuide);
    }

    protected override void AddEvent()
    {
        Listen(_uib.closeBtn.onClick, (_, _) => Continue());
        Listen(EventID.LeagueSeasonRankDetail, OpenLeagueUI);
    }

    private static void ShowReward(ShowItem? reward, IconImage icon, Text amount)
    {
        // The parent of the amount is switched before the null check, so an entry hidden by an
        // earlier call comes back once there is a reward.
        amount.Transform.Parent!.GameObject.SetActive(reward != null);
        if (reward == null) return;
        icon.SetIconKey(ItemConfigTable.Ins.GetItemIcon(reward.ItemConfigId));
        amount.Content = $"+{reward.Count}";
    }

    private static void Continue()
    {
        // The wait begun here is ended by Asking.Answered in OpenLeagueUI, when the ranking has
        // arrived.
        Asking.Wait(Asking.LongWait);
        LeagueMgr.Ins.RequestLeagueRankDetail();
    }

    private void OpenLeagueUI()
    {
        Close(true);
        Asking.Answered();
        UIRoot.ShowUI<LeagueUIView>();
    }
}
