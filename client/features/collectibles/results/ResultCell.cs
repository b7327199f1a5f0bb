namespace Kestrune.Client;

/// <summary>An item in its frame, in the result of a level-up or a merge.</summary>
public sealed class ResultCell : UIParts
{
    public Image icon = null!;

    public void Show(int itemId)
    {
        GetComponent<Image>()!.Picture = ItemConfigTable.Ins.GetGradeDKByItemId(itemId);
        icon.Picture = ItemConfigTable.Ins.GetZhuangBeiIconPath(itemId);
    }
}
