namespace Kestrune.Client;

/// <summary>A member of a set, with its level and the one that the set waits for.</summary>
public sealed class CollectionIconView : UIParts
{
    public IconImage _iconBg = null!, _icon = null!;
    public Text _levelText = null!;
    public GameObject _grayMask = null!;

    public void UpdateData(int itemId, int level, int neededLevel)
    {
        ItemFace.Show(_iconBg, _icon, itemId);
        _levelText.Content = $"Lv{level}/{neededLevel}";
        _levelText.Color = level < neededLevel ? Palette.Unmet : Color.White;
        _grayMask.SetActive(level < neededLevel);
    }
}
