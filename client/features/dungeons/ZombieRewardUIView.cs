using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class ZombieRewardUIBingding : BaseUIBinding
{
    public RectTransform PopupRoot = null!;
    public Text RecordText = null!;
    public CommonRewardList rewardList = null!;
    public FlagButton BtnConfirm = null!;
}

/// <summary>The score against the zombie king and what it has paid. The campaign stands still until it is confirmed or left.</summary>
public sealed class ZombieRewardUIView : BaseUI<ZombieRewardUIBingding>
{
    protected override string _resKey => "UIAssets/Dungeon/ZombieRewardUiView";

    public override object[] SampleArgs => ["12.3C", new List<ShowItem> { new() { ItemConfigId = ItemId.TalentPoint, Count = 14 } }];

    /// <summary>[score, rewards]. Shown again, with rewards that came late, it does not spring up a second time.</summary>
    protected override void Open(object[] args)
    {
        if (!HasLoad) Enter(_uib.PopupRoot);
        _uib.RecordText.Content = (string)args[0];
        _uib.rewardList.ShowItemRewardList(args[1] as List<ShowItem> ?? [], true);
    }

    protected override void AddEvent() => Listen(_uib.BtnConfirm.onClick, (_, _) =>
    {
        Leave(_uib.PopupRoot);
        _uib.rewardList.ClearItemScripts();
        SideGameMode.ReturnToCampaign();
        UIRoot.ShowUI<DungeonUIView>(DungeonConfigTable.Zombie, 1);
        DungeonMgr.Ins.GetDetail(DungeonConfigTable.Zombie).EverChallengedBoss = 1;
        EventDispatcher.TriggerEvent(EventID.MODULE_CHECK_UNLOCK, (int)ConditionTypes.ZombieHero);
    });
}
