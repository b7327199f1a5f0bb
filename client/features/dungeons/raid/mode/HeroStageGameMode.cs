using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.GamePlay;

/// <summary>
/// The hero raid: on each layer the player picks an event, its fight is fought, and the server's answer leads to the next layer
/// or to the necklace. This file has the run; the other has the fight and the team.
/// </summary>
public sealed partial class HeroStageGameMode : SideGameMode
{
    /// <summary>The run that the next entry goes on with; none for a new one.</summary>
    public static S2CReentranceNLDungeon? resumeInfo;

    private readonly Subscriptions _subscriptions = new();
    private List<NLDungeonEvent> EventList = [];
    private S2CNLDungeonLayerFightEnd _result = new();
    private bool _hasReported;  // and waits for the answer

    /// <summary>From the first step of an entry on, when <see cref="GameRules.GameMode"/> is still the mode before.</summary>
    public static HeroStageGameMode? Current { get; private set; }

    public HeroStagePhase CurPhase { get; private set; }

    /// <summary>The layer that is offered or fought; 0 before the first.</summary>
    public int CurLayer { get; private set; }

    public int NecklaceQuality { get; private set; }

    /// <summary>Those that are left on this layer.</summary>
    public int RefreshCount { get; private set; }

    public List<AttrRewardInfo> AttrRewards { get; private set; } = [];

    public List<RaidEvent> Offered { get; private set; } = [];

    /// <summary>The event that the player has taken on this layer; none while he chooses.</summary>
    public RaidEvent? Chosen { get; private set; }

    /// <summary>Once a fight has ended, the server's answer decides what follows.</summary>
    public override bool CanEscape => CurPhase is HeroStagePhase.None or HeroStagePhase.WaitBattle or HeroStagePhase.Battle;

    /// <summary>Leaving before the first offer gives up the first layer.</summary>
    private int ReportedLayer => Math.Max(1, CurLayer);

    public override void Initialize(Vector2 pos) => GameModeType = GameModeTypes.HeroStage;

    public override void EnterGameMode()
    {
        base.EnterGameMode();
        Current = this;
        (CurPhase, CurLayer, AttrRewards, Chosen, _hasReported) = (HeroStagePhase.None, 0, [], null, false);
        RefreshCount = Raid.RefreshesALayer(PlayerMgr.Ins.IsMember);
        PrepareField();
        _subscriptions.Listen(EventID.HEROSTAGE_ENTERSUCCESS, EnterHeroJijie);
        _subscriptions.Listen(EventID.HEROSTAGE_FIGHTENDSUCCESS, LayerFightEnd);
        _subscriptions.Listen(EventID.HEROSTAGE_REFRESHEVENT, LayerRefreshEvent);
        if (resumeInfo != null) Resume(resumeInfo);
        else UIRoot.ShowUI<HeroSelectEnterUIView>();
    }

    public override void ExitGameMode()
    {
        RestoreField();
        base.ExitGameMode();
    }

    public override void Deactive()
    {
        base.Deactive();
        _subscriptions.End();
        Current = null;
    }

    protected override void CloseViews()
    {
        CloseChoice();
        UIRoot.CloseSingleUI<HeroSelectEnterUIView>(true);
        UIRoot.CloseSingleUI<DungeonBattleUIView>(true);
    }

    private static void CloseChoice()
    {
        UIRoot.CloseSingleUI<HeroEventRewardUIView>(true);
        UIRoot.CloseSingleUI<HeroEventUIView>(true);
    }

    /// <summary>Back to the campaign, with the raid's window over it.</summary>
    public static void ReturnToWindow()
    {
        ReturnToCampaign();
        EventDispatcher.TriggerEvent(EventID.MODULE_CHECK_UNLOCK, (int)ConditionTypes.ChallengeHero);
        EventDispatcher.TriggerEvent(EventID.MODULE_CHECK_UNLOCK, (int)ConditionTypes.PassHerostage);
        UIRoot.ShowUI<DungeonUIView>(DungeonConfigTable.Hero, DungeonMgr.Ins.GetSelectLevel(DungeonConfigTable.Hero));
    }

    // ---- The beginning

    /// <summary>The server's answer brings the layers.</summary>
    public void SetOut(List<int> team)
    {
        SetTeam(team);
        DungeonMgr.Ins.ReqEnterHeroJijie(DungeonConfigTable.Hero, LevelId, team);
    }

    private void EnterHeroJijie(int necklaceQuality, List<NLDungeonEvent> events)
    {
        LogUtil.Debug($"初始项链等级={necklaceQuality}");
        (NecklaceQuality, EventList) = (necklaceQuality, events);
        if (CurPhase == HeroStagePhase.None) StartSelectEvent();
    }

    /// <summary>The whole team stands again, and the enemies begin to grow anew.</summary>
    private void Resume(S2CReentranceNLDungeon run)
    {
        LogUtil.Debug($"项链品质={run.NecklaceQuality}");
        SetTeam(run.HeroTeam);
        // The hero in use may be another by now. Were he the second of the team, the relay would pass to the one who just fell.
        ChangeHero(BattleHeroList[0]);
        (NecklaceQuality, EventList, CurLayer) = (run.NecklaceQuality, [.. run.DungeonEvents], run.SelectedEventIds.Count);
        RefreshCount = Math.Max(0, RefreshCount - run.UsedRefreshes);
        AttrRewards = [.. run.SelectedEventIds.Select(HeroRaidEventConfigTable.Ins.Find).OfType<HeroRaidEventConfig>()
            .Select(row => AttrRewardInfo.Of(row, CurLayer))];
        foreach (AttrRewardInfo gain in AttrRewards.Where(gain => gain.AttrType == Raid.ForHero))
            _bonuses.AddBattleAttr(gain.AttrKey, gain.AttrVal);
        StartSelectEvent();
    }

    // ---- A layer's choice

    public void StartSelectEvent()
    {
        CurLayer++;
        Chosen = null;
        Offer();
    }

    private void Offer()
    {
        Offered = [.. EventList[CurLayer - 1].LayerEvents.Select(RaidEvent.Draw)];
        UIRoot.ShowUI<HeroEventUIView>(CurLayer, Offered, AttrRewards);
    }

    private void LayerRefreshEvent(NLDungeonEvent layer)
    {
        // The player was quicker than the answer.
        if (layer.StageLayer != CurLayer || Chosen != null || CurPhase != HeroStagePhase.None) return;
        RefreshCount--;
        EventList[CurLayer - 1] = layer;
        Offer();
    }

    /// <summary>A bonus for the hero is listed at once; one for the necklace when the server has granted it.</summary>
    public void Choose(RaidEvent card)
    {
        Chosen = card;
        if (card.Row.EventType == Raid.ForHero) AttrRewards.Add(AttrRewardInfo.Of(card.Row, CurLayer));
    }

    // ---- A layer's end

    private void Report(HeroStagePhase phase, int state)
    {
        (CurPhase, _hasReported) = (phase, true);
        DungeonMgr.Ins.ReqHeroJijieLayerFightEnd(ReportedLayer, state == Raid.Won ? Chosen!.Row.TypeId : 0, state);
    }

    private void LayerFightEnd(S2CNLDungeonLayerFightEnd msg)
    {
        // Whoever loses the last layer is told of the one before it.
        bool isAnswer = msg.StageLayer == ReportedLayer || msg.NecklaceItemId != 0 || IsRefusal(msg);
        if (!_hasReported || !isAnswer) return;
        LogUtil.Debug($"当前项链等级={msg.Quality}");
        (_hasReported, _result, hasLoad, NecklaceQuality) = (false, msg, true, msg.Quality);
        if (msg.AttrRewardObj == Raid.ForNecklace) AttrRewards.Add(new(Raid.ForNecklace, msg.RewardAttrKey, msg.RewardAttrVal));
        RefreshCount = Raid.RefreshesALayer(PlayerMgr.Ins.IsMember);
    }

    private static bool IsRefusal(S2CNLDungeonLayerFightEnd msg) => msg.StageLayer == 0;

    public override void Simulate()
    {
        switch (CurPhase)
        {
            case HeroStagePhase.WaitBattle when IsWaitOver(): InnerStartBattle(); break;
            case HeroStagePhase.Battle: WinOnceSpared(); break;
            case HeroStagePhase.Reward when IsResultLeft(): ReturnToCampaign(); break;
            case HeroStagePhase.BattleWin or HeroStagePhase.BattleLose or HeroStagePhase.BattleEscape:
                if (IsWaitOver()) FollowResult();
                break;
        }
    }

    private void FollowResult()
    {
        LogUtil.Debug($"NecklaceItemId={_result.NecklaceItemId}");
        Hero.moveComp?.StopMove();
        if (IsRefusal(_result))
        {
            ReturnToWindow();
        }
        else if (_result.NecklaceItemId != 0 || CurPhase != HeroStagePhase.BattleWin)
        {
            CurPhase = HeroStagePhase.Reward;
            Wait(ResultPause);
            UIRoot.ShowUI<HeroVictoryUIView>(_result, AttrRewards);
        }
        else
        {
            CurPhase = HeroStagePhase.None;
            if (AttrRewards is [.., { AttrType: Raid.ForNecklace }]) UIRoot.ShowUI<HeroEventUIView>(Chosen!, AttrRewards);
            else StartSelectEvent();
        }
    }

    /// <summary>The fight stands still while the player is asked.</summary>
    public void AskToEscape()
    {
        if (!CanEscape) return;
        MainStageMgr.Ins.PauseGame(false);
        UIRoot.ShowTipsBox("提示", "是否退出副本进入结算？", OkBoxType.OK_CANCEL, () =>
        {
            MainStageMgr.Ins.ResumeGame(false);
            EscapeBattle();
        }, () => MainStageMgr.Ins.ResumeGame(false));
    }

    public override void EscapeBattle()
    {
        if (Current != this || !CanEscape) return;
        CloseChoice();
        UIRoot.CloseSingleUI<BattleLevelFadeUIView>(true);
        ClearAll();
        ResetHero(false);
        Wait(0, isReady: false);
        Report(HeroStagePhase.BattleEscape, Raid.Left);
    }
}
