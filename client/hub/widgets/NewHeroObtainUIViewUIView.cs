namespace Kestrune.Client;

public sealed class NewHeroObtainUIViewUIBingding : BaseUIBinding
{
    public Global_HeroInfoScript heroInfo = null!;
    public FlagButton sureBtn = null!;
}

/// <summary>The card of a hero who has just joined.</summary>
public sealed class NewHeroObtainUIViewUIView : BaseUI<NewHeroObtainUIViewUIBingding>
{
    protected override string _resKey => "UIAssets/CommonUI/NewHeroObtainUIView";

    public override object[] SampleArgs => [ItemConfigTable.Ins.GetConfigItemById(100001)!];

    /// <summary>[the hero's item]</summary>
    protected override void Open(object[] args)
    {
        SoundMgr.Ins.PlayByAudioId(SoundId.NewHero);
        _uib.heroInfo.ShowHero((ItemConfig)args[0]);
    }

    protected override void AddEvent() => Listen(_uib.sureBtn.onClick, (_, _) => Close(true));

    /// <summary>Rewards may have been queued behind the hero.</summary>
    public override void Close(bool isDestroy)
    {
        base.Close(isDestroy);
        RewardMgr.Ins.ShowNextReward();
    }
}
