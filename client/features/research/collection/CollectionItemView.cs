/*
 * Shows one set as a row and asks for its upgrade. Init stores the set and builds an icon for each
 * member; UpdateData then reads the levels from CollectionMgr, updates the icons first and derives
 * the row's button, masks and bonus text from them. A tap only sends the request, so the row
 * changes when its tab calls UpdateData after the reply.
 */
namespace Kestrune.Client;

/// <summary>A set in the collection: its members, its bonus, and its next level once all members are ready.</summary>
public sealed class CollectionItemView : UIParts
{
    private readonly List<CollectionIconView> _iconViewList = [];
    private CollectionListConfig _config = null!;
    private int? _curLevel;

    public Text _titleText = null!, _attributeText = null!, _grayBtnText = null!;
    public CollectionIconView _iconViewTemp = null!;
    public FlagButton _upgradeBtn = null!;
    public GameObject _grayBtn = null!, _GrayMask = null!, _readyBg = null!, _lightEfect = null!;

    /// <summary>
    /// Reads the button's own active flag, which UpdateData sets, so the answer is as fresh as the
    /// last UpdateData.
    /// </summary>
    public bool GetCanUpgrade() => _upgradeBtn.GameObject.ActiveSelf;

    private static CollectionLevelConfigTable Levels => CollectionLevelConfigTable.Ins;

    /// <summary>Once for a row; <see cref="UpdateData"/> fills it.</summary>
    public void Init(CollectionListConfig set)
    {
        _config = set;
        _upgradeBtn.onClick.SetListener((_, _) => OnClickUpgrade());
        InitIconItem();
    }

    public void UpdateData()
    {
        int level = CollectionMgr.Ins.GetLevel(_config), top = Levels.GetMaxLevel(_config.TypeId);
        // Before the first fill _curLevel is null and the comparison is false, so a new row
        // celebrates nothing; a later step from 2 to 3 does.
        if (_curLevel < level) Celebrate();
        _curLevel = level;

        foreach (CollectionIconView icon in _iconViewList)
            icon.UpdateData(CollectionMgr.GetMemberLevel(_config, icon.ItemId), level, top);
        bool canUpgrade = _iconViewList.TrueForAll(icon => icon.CanUpgrade);

        _titleText.Content = $"{_config.Name}Lv.{level}";
        _attributeText.Content = Bonus(_config.TypeId, level, canUpgrade);
        _GrayMask.SetActive(level == 0 && !_iconViewList.Exists(icon => icon.CanUpgrade));
        _readyBg.SetActive(canUpgrade);
        _upgradeBtn.GameObject.SetActive(canUpgrade);
        _grayBtn.SetActive(!canUpgrade);
        _grayBtnText.Content = level < top ? "升级" : "已满级";
    }

    private void InitIconItem() => _iconViewTemp.ShowRows(_config.Members(), (icon, itemId) =>
    {
        icon.InitData(itemId);
        _iconViewList.Add(icon);
    });

    private void OnClickUpgrade() => CollectionMgr.Ins.ReqUpgradeCollection(_config.TypeId, _config.type);

    private static string Bonus(int setId, int level, bool withGain)
    {
        // Level 0 borrows row 1 to learn the attribute and shows 0 for it. If row 1 holds 50, a
        // ready set at level 0 shows a gain of 50; at level 1, with 80 in row 2, the gain is 30.
        if (Levels.GetLevelConfig(setId, Math.Max(level, 1)) is not { } row) return "";
        int value = level == 0 ? 0 : row.Value;
        string line = ExactBonus.Line(row.AttributeId, value);
        return withGain && Levels.GetLevelConfig(setId, level + 1) is { } next
            ? $"{line}<color=#00ff00> (+{ExactBonus.Value(row.AttributeId, next.Value - value)})</color>"
            : line;
    }

    private void Celebrate()
    {
        // Switching off first restarts an effect that is still active from the last time.
        _lightEfect.SetActive(false);
        _lightEfect.SetActive(true);
        SoundMgr.Ins.PlayByAudioId(SoundId.LevelUp);
    }
}
