namespace Kestrune.Client;

public sealed class ItemViewUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!, entries = null!;
    public Text Title = null!;
    public LinkedItem BagItem = null!;
    public FlagButton CloseBtn = null!;
}

/// <summary>What a link in a description stands for: all companions of some kinds, or one skill.</summary>
public sealed class ItemViewUIView : BaseUI<ItemViewUIBingding>
{
    private const float FrameHeight = 160, Tallest = 740;

    protected override string _resKey => "UIAssets/Supplies/ItemViewUIView";

    public override object[] SampleArgs => [(int)GamePlay.PartnerType.Normal, 0];

    protected override void AddEvent() => Listen(_uib.CloseBtn.onClick, (_, _) => Leave(_uib.popupRoot));

    /// <summary>[mask of companion kinds, skill id]. Opened again, it adds to what it lists.</summary>
    protected override void Open(object[] args)
    {
        Enter(_uib.popupRoot);
        if (args is [int mask and > 0, ..]) ShowCompanions(mask);
        else if (args is [_, int skillId]) ShowSkill(skillId);
        LayoutSystem.RebuildNow(_uib.popupRoot);
        _uib.popupRoot.Height = Math.Min(Tallest, _uib.entries.Height + FrameHeight);
    }

    private void ShowCompanions(int mask)
    {
        List<int> listed = [];
        foreach (int type in CompanionTypeTable.Ins.GetTypeIds(mask))
        {
            if (CompanionTypeTable.Ins.GetTypeNames(type) is [string name, ..]) _uib.Title.Content = name;
            listed.AddRange(CompanionCombineConfigTable.Ins.GetIdsByType(type) ?? []);
        }
        if (listed is [int only]) _uib.Title.Content = ItemConfigTable.Ins.GetConfigItemById(only)!.Name;

        // A companion at the top reads as complete; a skill goes on to its merge.
        foreach (Holding held in listed.Select(CompanionMgr.Ins.GetHolding)) AddItem(held.IsAtTop ? held with { Cost = 0 } : held);
    }

    private void ShowSkill(int skillId)
    {
        if (ItemConfigTable.Ins.Find(skillId) is not { } skill) return;
        _uib.Title.Content = skill.Name;
        AddItem(SkillMgr.Ins.GetHolding(skillId));
    }

    private void AddItem(Holding held)
    {
        GameObject entry = _uib.BagItem.GameObject.Copy(_uib.BagItem.Transform.Parent);
        entry.SetActive(true);
        entry.GetComponent<LinkedItem>()!.Show(held);
    }
}
