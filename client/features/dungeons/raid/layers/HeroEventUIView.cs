/*
 * Runs the choice of a raid's next event and the flight of lights that marks a gain. Open takes
 * either a layer with its cards or a single won card, and shows the matching half of the window. A
 * tapped card arrives as an event and is remembered until Enter hands it to the mode. Depending on
 * the card, the fight then starts at once or the lights fly first and HeroEventRewardUIView leads
 * on. IsBusy holds off taps while lights fly or a chosen card is pending.
 */
using System.Numerics;

namespace Kestrune.Client;

public sealed class HeroEventUIBingding : BaseUIBinding
{
    public GameObject titleRoot = null!, buttonRoot = null!, wonRoot = null!, rewardNew = null!, FX_Guangdian_2 = null!;
    public RectTransform FX_Guangdian_1_Root = null!;
    public Text layerText = null!, refreshCount = null!;
    public NecklaceGrade rewardQA = null!;
    public JijieLevelScript levelScript = null!;
    public JijieEventList jijieEventList = null!;
    public FlagButton btnRefresh = null!, btnEnter = null!;
}

/// <summary>A layer of the raid: its cards to choose from, or the one that has just won something for the necklace.</summary>
public sealed class HeroEventUIView : BaseUI<HeroEventUIBingding>
{
    /// <summary>
    /// Played in turn, these keep the window locked for 1 + 0.5 + 0.3 = 1.8 seconds.
    /// </summary>
    private const float WhirlTime = 1, FlightTime = 0.5f, ArrivalTime = 0.3f;

    private static readonly Vector2 _necklace = new(0, 347);

    private List<AttrRewardInfo> attrRewards = [];
    private RaidEvent? _selected;
    private int curLayer;

    /// <summary>A gain is flying to the necklace; until it is there, taps mean nothing.</summary>
    private bool isShowGuangdian;

    protected override string _resKey => "UIAssets/Dungeon/HeroJijie/HeroEventUiView";

    public override object[] SampleArgs => [10, SampleCards, AttrRewardInfo.Samples];

    /// <summary>
    /// One row for each group, and of those the last three, as JijieEventList has places for no
    /// more than three cards.
    /// </summary>
    private static List<RaidEvent> SampleCards =>
        [.. HeroRaidEventConfigTable.Ins.Rows.DistinctBy(row => row.GroupId).TakeLast(3).Select(row => RaidEvent.Draw(row.TypeId))];

    private static HeroStageGameMode? Mode => HeroStageGameMode.Current;
    private static int Level => Mode?.Level ?? 1;
    private static int RefreshCount => Mode?.RefreshCount ?? 0;

    /// <summary>In a sweep the cards stay while the server is asked about the chosen one.</summary>
    private bool IsBusy => isShowGuangdian || Mode?.Chosen != null;

    /// <summary>[layer, its cards, all that was gained] or [the card that was won, all that was gained]</summary>
    protected override void Open(object[] args)
    {
        // The view may be opened again with traces of an earlier flight. A lock left set would
        // make IsBusy refuse every tap on the new cards.
        Tween.KillAll(_uib.FX_Guangdian_1_Root);
        _uib.FX_Guangdian_1_Root.GameObject.SetActive(false);
        _uib.FX_Guangdian_2.SetActive(false);
        isShowGuangdian = false;
        // The gains come last in both forms of the arguments, so they are read from the end.
        attrRewards = (List<AttrRewardInfo>)args[^1];
        _uib.rewardQA.Show(Mode?.NecklaceQuality ?? 1);
        _uib.rewardNew.SetActive(attrRewards.Count > 0);

        // The type of the first argument tells the forms apart: a layer number is no RaidEvent and
        // gives null here.
        var won = args[0] as RaidEvent;
        _uib.titleRoot.SetActive(won == null);
        _uib.buttonRoot.SetActive(won == null);
        _uib.wonRoot.SetActive(won != null);
        if (won == null) ShowChoice((int)args[0], (List<RaidEvent>)args[1]);
        else ShowRewardGuangdian(won);
    }

    /// <summary>
    /// Forgets the earlier selection, since that card need not be among the new ones; Enter stays
    /// unusable until another is tapped.
    /// </summary>
    private void ShowChoice(int layer, List<RaidEvent> cards)
    {
        (curLayer, _selected) = (layer, null);
        _uib.layerText.Content = $"第{layer}层";
        _uib.levelScript.SetLevel(layer);
        _uib.jijieEventList.ShowEventForSelect(cards, Level);
        _uib.refreshCount.Content = $"本层剩余{RefreshCount}次";
        _uib.btnRefresh.ShowUsable(RefreshCount >= 1);
        _uib.btnEnter.ShowUsable(false);
        SoundMgr.Ins.PlayByAudioId(SoundId.Refresh);
    }

    protected override void AddEvent()
    {
        Listen<RaidEvent>(EventID.HEROSTAGE_SELECTEVENT, OnSelectEvent);
        ListenToFlags((flag, _) =>
        {
            // One test guards all four buttons, the exit included.
            if (IsBusy) return;
            switch (flag)
            {
                case "Enter": OnClickEnter(); break;
                case "Refresh": OnClickRefresh(); break;
                case "Reward": ShowRewardView(GainsOccasion.Looking); break;
                case "Exit": Mode?.AskToEscape(); break;
            }
        });
    }

    /// <summary>
    /// Raised by the tapped JijieEventListItem. The choice can still change until Enter is pressed,
    /// as only the field and the marks are touched here.
    /// </summary>
    private void OnSelectEvent(RaidEvent card)
    {
        if (IsBusy) return;
        _uib.jijieEventList.SetEventItemSelected(_selected = card);
        _uib.btnEnter.ShowUsable(true);
    }

    private void OnClickEnter()
    {
        if (_selected == null)
        {
            Asking.Tell("请选择副本事件");
            return;
        }
        // The mode must know the card before either branch below, because both end in its
        // StartBattle.
        Mode?.Choose(_selected);
        // A gain for the hero is shown before the fight, whose start then waits for the gains
        // window. Any other card goes straight to the fight.
        if (_selected.Row.EventType == Raid.ForHero) ShowSelectedGuangdian(_selected);
        else Mode?.StartBattle();
    }

    private void OnClickRefresh()
    {
        // Copied now because the callback runs later, when curLayer may have moved on; the request
        // must name the layer on which the refresh was asked for.
        int layer = curLayer;
        if (RefreshCount < 1) Asking.Tell("该层广告刷新次数已用完");
        else AdMgr.Ins.Watch(Raid.RefreshAdId, () => DungeonMgr.Ins.ReqRefreshJijieLayerEvent(layer));
    }

    private void ShowSelectedGuangdian(RaidEvent card) => ShowGuangdian(card, GainsOccasion.BeforeFight);

    private void ShowRewardGuangdian(RaidEvent won)
    {
        // The card has to be laid out first: ShowGuangdian asks the list for its place, and the
        // list knows only the cards it shows.
        _uib.jijieEventList.ShowRewardEvent(won, Level);
        ShowGuangdian(won, GainsOccasion.AfterReward);
    }

    /// <summary>Lights whirl over the card and fly to the necklace; then all gains are shown.</summary>
    private void ShowGuangdian(RaidEvent card, GainsOccasion occasion)
    {
        // Set before the first tween and cleared only after the last step, so no tap can start a
        // second flight or leave halfway.
        isShowGuangdian = true;
        RectTransform lights = _uib.FX_Guangdian_1_Root;
        lights.AnchoredPosition = _uib.jijieEventList.PlaceOf(card);
        lights.GameObject.SetActive(true);
        SoundMgr.Ins.PlayByAudioId(SoundId.Fly);
        // Two full turns in one second. The move below is delayed by the same second, so the
        // lights leave the card just as the whirl ends.
        Tween.RotateBy(lights, -720, WhirlTime).Ease(Ease.Linear).Unscaled();
        Tween.Move(lights, _necklace, FlightTime).Ease(Ease.Linear).Delay(WhirlTime).Unscaled().OnComplete(() =>
        {
            lights.GameObject.SetActive(false);
            _uib.FX_Guangdian_2.SetActive(true);
            SoundMgr.Ins.PlayByAudioId(SoundId.PowerUp);
            After(ArrivalTime, () =>
            {
                // Unlocked before the gains window opens, so this view answers again if the player
                // comes back to it.
                isShowGuangdian = false;
                ShowRewardView(occasion);
            });
        });
    }

    private void ShowRewardView(GainsOccasion occasion) => UIRoot.ShowUI<HeroEventRewardUIView>(attrRewards, occasion);
}
