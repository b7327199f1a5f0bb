/*
 * Pops up with the name, level and bonus of one research level, plays a sound and waits for the
 * close button. ResearchUIView opens it with an entry taken from the manager's queue.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class ResearchUpgradeUIBingding : BaseUIBinding
{
    public RectTransform PopRoot = null!;
    public Text NameLabel = null!, AttLabel = null!;
    public FlagButton CloseBtn = null!;
    public IconImage Icon = null!;
}

/// <summary>Announces a research level that was just reached.</summary>
public sealed class ResearchUpgradeUIView : BaseUI<ResearchUpgradeUIBingding>
{
    protected override string _resKey => "UIAssets/Research/ResearchUpgradeUIView";

    public override object[] SampleArgs => [new ResearchEntry { ResearchNodeId = 4, Level = 3 }];

    /// <summary>[the node's entry]</summary>
    protected override void Open(object[] args)
    {
        // The first argument must be a ResearchEntry, or the cast throws.
        ShowData((ResearchEntry)args[0]);
        SoundMgr.Ins.PlayByAudioId(SoundId.RewardMany);
        Grow(_uib.PopRoot);
    }

    private void ShowData(ResearchEntry entry)
    {
        ResearchRescConfig node = ResearchRescConfigTable.Ins.GetConfigItemById(entry.ResearchNodeId)!;
        _uib.Icon.SetIconKey(node.Icon);
        _uib.NameLabel.Content = $"{node.Name}Lv.{entry.Level}";
        // Name and bonus use the entry's own level, not the manager's, which may have moved on
        // while this entry waited in the queue.
        _uib.AttLabel.Content = ResearchDetail.Bonus(node, entry.Level);
    }

    protected override void AddEvent() => Listen(_uib.CloseBtn.onClick, (_, _) => Close(true));
}
