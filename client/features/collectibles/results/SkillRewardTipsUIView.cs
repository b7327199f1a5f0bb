/*
 * Fills its popup in one go, with ShowRows handing each item id to a cell, so there is no reveal
 * to wait for and the button dismisses it at any time.
 */
namespace Kestrune.Client;

public sealed class SkillRewardTipsUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public ResultCell ShowItem = null!;
    public FlagButton SureBtn = null!;
}

/// <summary>Some items, all at once and without counts.</summary>
public sealed class SkillRewardTipsUIView : BaseUI<SkillRewardTipsUIBingding>
{
    protected override string _resKey => "UIAssets/Skill/SkillRewardTipsUIView";
    public override object[] SampleArgs => [new List<int> { 70001, 70008, 70016 }];

    protected override void AddEvent() => Listen(_uib.SureBtn.onClick, (_, _) => Dismiss(_uib.popupRoot));

    /// <summary>[list of item ids]</summary>
    protected override void Open(object[] args)
    {
        Enter(_uib.popupRoot);
        // A missing argument, or one that isn't a List<int>, counts as an empty list and doesn't
        // throw.
        _uib.ShowItem.ShowRows(args.FirstOrDefault() as List<int> ?? [], (cell, id) => cell.Show(id));
    }
}
