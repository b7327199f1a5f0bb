/*
 * Gives ResultPopup a five-column layout and a Fill that writes one level-up into the LevelUpEntry
 * of each copied entry; the pace, the scrolling and the closing stay with the base class.
 */
namespace Kestrune.Client;

public sealed class SkillLevelUpTipsUIBingding : ResultPopupBinding;

public sealed class LevelUpEntry : UIParts
{
    public ResultCell ShowItem = null!;
    public Text from = null!, to = null!;
}

/// <summary>What a batch has raised, with old and new levels.</summary>
public sealed class SkillLevelUpTipsUIView() : ResultPopup<SkillLevelUpTipsUIBingding, ItemLevelUpBean>(
    new ResultLayout(Columns: 5, MostRows: 4, RowHeight: 152, FollowFrom: 10, FollowEach: 5))
{
    protected override string _resKey => "UIAssets/Skill/SkillLevelUpTipsUIView";

    /// <summary>
    /// Seven entries fill two rows; the last, i = 6, is item 10019 rising from 9 + 6 = 15 to 20.
    /// </summary>
    public override object[] SampleArgs =>
        [Enumerable.Range(0, 7).Select(i => new ItemLevelUpBean(10001 + 3 * i, 9 + i, 20 - i % 3)).ToList()];

    protected override void Fill(GameObject entry, ItemLevelUpBean result)
    {
        LevelUpEntry parts = entry.GetComponent<LevelUpEntry>()!;
        parts.ShowItem.Show(result.ItemId);
        parts.from.Content = $"{result.OldLevel}";
        parts.to.Content = $"{result.NewLevel}";
    }
}
