namespace Kestrune.Client;

/// <summary>A member of a set, with its level and the one that the set waits for.</summary>
public sealed class CollectionIconView : UIParts
{
    public IconImage _iconBg = null!, _icon = null!;
    public Text _levelText = null!;
    public GameObject _grayMask = null!;

    public int ItemId { get; private set; }

    /// <summary>This member allows the set's next level.</summary>
    public bool CanUpgrade { get; private set; }

    public void InitData(int itemId)
    {
        ItemId = itemId;
        ItemFace.Show(_iconBg, _icon, itemId);
    }

    public void UpdateData(int level, int setLevel, int topLevel)
    {
        int needed = Math.Min(setLevel + 1, topLevel);
        CanUpgrade = level >= needed && setLevel < topLevel;
        _levelText.Content = $"Lv{level}/{needed}";
        PriceTag.Paint(_levelText, level >= needed, Palette.Ink);
        _grayMask.SetActive(level < needed);
    }
}
