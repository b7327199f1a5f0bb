namespace Kestrune.Client;

/// <summary>
/// A piece of a collection: weapon, companion, skill, treasure. <see cref="Show"/> first, then what else is true of it.
/// </summary>
public sealed class ItemTileParts : UIParts
{
    private static readonly Color _dimmed = new(120, 112, 132);

    public IconImage TileFrame = null!, TileIcon = null!;
    public Text TileLevel = null!, TileCopies = null!;
    public ImageProgress TileFill = null!;
    public GameObject TileBar = null!, TileWorn = null!, TileLock = null!, TileDot = null!, TileChosen = null!;

    public FlagButton Button => GetComponent<FlagButton>()!;

    public bool IsWorn { get => TileWorn.ActiveSelf; set => TileWorn.SetActive(value); }
    public bool IsChosen { get => TileChosen.ActiveSelf; set => TileChosen.SetActive(value); }
    public bool HasDot { get => TileDot.ActiveSelf; set => TileDot.SetActive(value); }

    /// <summary>Shows the item without any mark. Level 0 is one that the player does not own: dim and locked.</summary>
    public void Show(int itemId, int level)
    {
        ItemFace.Show(TileFrame, TileIcon, itemId);
        TileFrame.Color = TileIcon.Color = level > 0 ? Color.White : _dimmed;
        TileLevel.Content = level > 0 ? $"Lv.{level}" : "";
        TileLock.SetActive(level <= 0);
        TileBar.SetActive(false);
        IsWorn = IsChosen = HasDot = false;
    }

    /// <summary>The copies towards the next level; none are needed at the top.</summary>
    public void ShowCopies(long owned, long needed)
    {
        TileBar.SetActive(true);
        TileCopies.Content = needed > 0 ? $"{owned}/{needed}" : "已满级";
        TileFill.ShowCopies(owned, needed);
    }
}
