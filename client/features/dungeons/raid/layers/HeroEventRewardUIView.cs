/*
 * Shows the gains of a raid in two lists and sends the player on to whatever the occasion calls
 * for. Open stores the occasion and fills the window, taking hero and quality from the running
 * raid. Both buttons end in GoOn, which reads the stored occasion to start the fight, start the
 * next choice or merely close.
 */
namespace Kestrune.Client;

/// <summary>Why the gains of a raid are shown, which decides where their window leads.</summary>
public enum GainsOccasion { Looking, BeforeFight, AfterReward }

public sealed class HeroEventRewardUIBingding : BaseUIBinding
{
    public IconImage heroIcon = null!, oldGrade = null!, newGrade = null!;
    public JijieAttrItemList strongAttrList = null!, itemAttrList = null!;
    public NecklaceGrade rewardGrade = null!;
    public GameObject upgradeRoot = null!;
    public FlagButton btnGo = null!, btnClose = null!;
}

/// <summary>All that a raid has gained so far: for the hero, and for the necklace.</summary>
public sealed class HeroEventRewardUIView : BaseUI<HeroEventRewardUIBingding>
{
    private GainsOccasion type;

    protected override string _resKey => "UIAssets/Dungeon/HeroJijie/HeroEventRewardUiView";

    public override object[] SampleArgs => [AttrRewardInfo.Samples, GainsOccasion.Looking];

    private static HeroStageGameMode? Mode => HeroStageGameMode.Current;

    /// <summary>[the gains, the occasion]</summary>
    protected override void Open(object[] args)
    {
        (var gains, type) = ((List<AttrRewardInfo>)args[0], (GainsOccasion)args[1]);
        // Without a raid the hero now dressed stands in, and quality 2 leaves a grade 1 to show as
        // the old one.
        int hero = Mode?.BattleHeroList[0] ?? HeroMgr.Ins.Dresses, quality = Mode?.NecklaceQuality ?? 2;
        _uib.heroIcon.SetIconKey(HeroListConfigTable.Ins.GetConfigItemById(hero)!.HeroImage);
        _uib.strongAttrList.ShowAttrList(JijieAttrItemInfo.Of(gains, Raid.ForHero, marksLatest: true));
        _uib.itemAttrList.ShowAttrList(JijieAttrItemInfo.Of(gains, Raid.ForNecklace, marksLatest: true));
        _uib.rewardGrade.Show(quality);
        // Looks at the last gain only: a rise in quality that another gain has followed no longer
        // shows, and neither does an empty list.
        _uib.upgradeRoot.SetActive(gains is [.., { AttrKey: Raid.QualityUp }]);
        // The old grade is taken to be one step below the present one, so quality 4 shows the
        // letters of 3 and 4.
        _uib.oldGrade.SetIconKey(GradeConfigTable.Ins.GetLetterImagePath(quality - 1));
        _uib.newGrade.SetIconKey(GradeConfigTable.Ins.GetLetterImagePath(quality));
        // Exactly one of the two buttons is visible; before a fight it is the one to go on.
        _uib.btnGo.GameObject.SetActive(type == GainsOccasion.BeforeFight);
        _uib.btnClose.GameObject.SetActive(type != GainsOccasion.BeforeFight);
    }

    protected override void AddEvent()
    {
        Listen(_uib.btnGo.onClick, (_, _) => GoOn());
        Listen(_uib.btnClose.onClick, (_, _) => GoOn());
    }

    /// <summary>
    /// Looking matches neither case, so the window closes and the raid stays where it was.
    /// </summary>
    private void GoOn()
    {
        Close(true);
        if (type == GainsOccasion.BeforeFight) Mode?.StartBattle();
        if (type == GainsOccasion.AfterReward) Mode?.StartSelectEvent();
    }
}
