namespace Kestrune.Client;

/// <summary>An item in its frame, in the result of a level-up or a merge.</summary>
public sealed class ResultCell : UIParts
{
    public Image icon = null!;

    public void Show(int itemId) => ItemFace.Show(GetComponent<Image>()!, icon, itemId);
}
