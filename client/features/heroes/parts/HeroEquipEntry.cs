namespace Kestrune.Client;

/// <summary>A place beside the hero for his weapon, armour or necklace.</summary>
public sealed class HeroEquipEntry : UIParts
{
    public IconImage quality = null!, icon = null!;
    public Text level = null!;

    /// <param name="itemId">0 leaves the place empty.</param>
    public void Show(int itemId, string levelText)
    {
        quality.GameObject.SetActive(itemId > 0);
        if (itemId == 0) return;
        ItemFace.Show(quality, icon, itemId);
        level.Content = levelText;
    }
}
