/*
 * Draws one set with its title, bonus, member icons and either the upgrade button or the gray one.
 * UpdateData works everything out afresh from CollectionMgr and the level table, and celebrates if
 * the level has risen since the last drawing. GetCanUpgrade just reads whether the upgrade button
 * is active, so it is meaningful only after UpdateData.
 */
namespace Kestrune.Client;

/// <summary>A set in the collection: its members, its bonus, and its next level once all members are ready.</summary>
public sealed class CollectionItemView : UIParts
{
    /// <summary>
    /// The level last drawn, null before the first drawing.
    /// </summary>
    private int? _curLevel;

    public Text _titleText = null!, _attributeText = null!, _grayBtnText = null!;
    public CollectionIconView _iconViewTemp = null!;
    public FlagButton _upgradeBtn = null!;
    public GameObject _grayBtn = null!, _GrayMask = null!, _readyBg = null!, _lightEfect = null!;

    public bool GetCanUpgrade() => _upgradeBtn.GameObject.ActiveSelf;

    private static CollectionLevelConfigTable Levels => CollectionLevelConfigTable.Ins;

    public void UpdateData(CollectionListConfig set)
    {
        int level = CollectionMgr.Ins.GetLevel(set), top = Levels.GetMaxLevel(set.TypeId);
        bool canUpgrade = CollectionMgr.CheckCanUpgrade(set.TypeId, level);
        // A comparison with null is false, so the first drawing is silent; going from 2 to 3
        // celebrates.
        if (_curLevel < level) Celebrate();
        _curLevel = level;

        _titleText.Content = $"{set.Name}Lv.{level}";
        _attributeText.Content = Bonus(set.TypeId, level, canUpgrade);
        // Members are measured against the set's next level, capped at the top: at level 3 of 10
        // they need 4, at 10 of 10 they need 10.
        _iconViewTemp.ShowRows(set.Members(), (icon, item) => icon.UpdateData(item, MemberLevel(item), Math.Min(level + 1, top)));
        // One member above level 0 is enough to lift the mask, even while the set itself is at 0.
        _GrayMask.SetActive(level == 0 && set.Members().All(item => MemberLevel(item) == 0));
        _readyBg.SetActive(canUpgrade);
        _upgradeBtn.GameObject.SetActive(canUpgrade);
        _upgradeBtn.onClick.SetListener((_, _) => CollectionMgr.Ins.ReqUpgradeCollection(set.TypeId, set.type));
        _grayBtn.SetActive(!canUpgrade);
        _grayBtnText.Content = level < top ? "升级" : "已满级";

        int MemberLevel(int item) => CollectionMgr.GetMemberLevel(set, item);
    }

    private static string Bonus(int setId, int level, bool withGain)
    {
        // Level 0 borrows row 1 for the attribute id only and counts as 0: if row 1 is worth 50,
        // the text shows 0 (+50). At level 2 worth 80, with level 3 worth 120, it shows 80 (+40).
        // Without a row the text is empty.
        if (Levels.GetLevelConfig(setId, Math.Max(level, 1)) is not { } row) return "";
        int value = level == 0 ? 0 : row.Value;
        string line = ExactBonus.Line(row.AttributeId, value);
        return withGain && Levels.GetLevelConfig(setId, level + 1) is { } next
            ? $"{line}<color=#00ff00> (+{ExactBonus.Value(row.AttributeId, next.Value - value)})</color>"
            : line;
    }

    private void Celebrate()
    {
        // Switched off first because the effect stays on after an earlier level-up, and switching
        // on what is already on wouldn't restart it.
        _lightEfect.SetActive(false);
        _lightEfect.SetActive(true);
        SoundMgr.Ins.PlayByAudioId(SoundId.LevelUp);
    }
}
