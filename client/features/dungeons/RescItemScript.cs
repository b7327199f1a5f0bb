namespace Kestrune.Client;

/// <summary>An item's icon, or the advert's, and a count.</summary>
public sealed class RescItemScript : UIParts
{
    public GameObject adIcon = null!;
    public IconImage icon = null!;
    public Text countText = null!;

    private bool isInit;

    /// <summary>Only the first call counts.</summary>
    public void Init(string iconKey)
    {
        if (!isInit) ItemFace.Reveal(icon, iconKey);
        isInit = true;
    }

    public void ShowItemCount(string count, bool isAd)
    {
        adIcon.SetActive(isAd);
        icon.GameObject.SetActive(!isAd);
        countText.Content = count;
    }

    public void ShowItemCount(string iconKey, string count, bool isAd)
    {
        ShowItemCount(count, isAd);
        ItemFace.Reveal(icon, iconKey);
    }

    /// <summary>A dungeon's tickets; without any, today's adverts that stand in for them.</summary>
    public void ShowTickets(DungeonConfig dungeon)
    {
        DungeonMgr mgr = DungeonMgr.Ins;
        int keys = mgr.GetDetail(dungeon.TypeId).RemainKeys;
        int advertsADay = mgr.GetTicketAdDto(dungeon.TypeId)?.TotalCount ?? 0;
        if (keys != 0) ShowItemCount($"{keys}/{dungeon.TicketMax}", isAd: false);
        else ShowItemCount($"{mgr.GetTicketAdsLeft(dungeon.TypeId)}/{advertsADay}", isAd: true);
    }
}
