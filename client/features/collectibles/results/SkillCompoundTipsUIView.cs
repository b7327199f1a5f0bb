namespace Kestrune.Client;

public sealed class SkillCompoundTipsUIBingding : ResultPopupBinding;

public sealed class CompoundEntry : UIParts
{
    public ResultCell FromItem = null!, ToItem = null!;
    public Text num = null!;
}

/// <summary>What merges have made, and of what. The level-ups of the same batch follow it.</summary>
public sealed class SkillCompoundTipsUIView() : ResultPopup<SkillCompoundTipsUIBingding, ItemCompoundBean>(
    new ResultLayout(Columns: 2, MostRows: 5, RowHeight: 124, FollowFrom: 12, FollowEach: 4))
{
    private List<ItemLevelUpBean>? levelUpItems;

    protected override string _resKey => "UIAssets/Skill/SkillCompoundTipsUIView";

    public override object[] SampleArgs =>
        [new List<ItemCompoundBean> { new(10005, 10006, 12), new(40012, 40013, 3), new(70009, 70010, 1) }];

    /// <summary>[merges], or [merges, level-ups].</summary>
    protected override void Open(object[] args)
    {
        levelUpItems = args.ElementAtOrDefault(1) as List<ItemLevelUpBean>;
        base.Open(args);
    }

    public override void Close(bool isDestroy)
    {
        base.Close(isDestroy);

        // Only when the player closed it: whoever clears the screen wants nothing new on it.
        if (IsLeaving && levelUpItems is [_, ..]) UIRoot.ShowUI<SkillLevelUpTipsUIView>(levelUpItems);
    }

    protected override void Fill(GameObject entry, ItemCompoundBean result)
    {
        CompoundEntry parts = entry.GetComponent<CompoundEntry>()!;
        parts.FromItem.Show(result.OrgItemId);
        parts.ToItem.Show(result.TarItemId);
        parts.num.Content = $"{result.TarCount}";
    }
}
