/*
 * Shows level, coins, diamonds and the portrait of the worn hero while the bar is visible.
 * ShowView fills it once and then subscribes: a refreshed role rewrites everything, while hero
 * events touch only the level or the portrait. HideView, which destruction also runs, ends the
 * subscriptions.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>The bar along the upper edge of the main screen: the player's level, coins and diamonds.</summary>
public sealed class PlayerInfoView : UIParts
{
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// The coin count last shown, against which RefreshInfo tells income from spending.
    /// </summary>
    private BigInteger _coins;

    public RectTransform CoinIconTr = null!, DiamonIconTr = null!;
    public GameObject infoView = null!;
    public IconImage playerIcon = null!;
    public Text playerLevel = null!, playerCoin = null!, playerDiamond = null!;

    public void ShowView()
    {
        infoView.SetActive(true);
        WXAdapter.KeepClear(infoView.Rect);
        // Read before RefreshInfo, so that the coins the player already has do not count as income
        // when the bar appears.
        _coins = PlayerMgr.Ins.GetCoinCountBigInt();
        RefreshInfo();
        _subscriptions.End();
        _subscriptions.Listen(EventID.ROLE_REFRESH, RefreshInfo);
        _subscriptions.Listen(EventID.HERO_LEVEL_UP, OnHeroLevelUp);
        _subscriptions.Listen(EventID.HERO_NEW_GET, (int _) => ShowLevel());
        _subscriptions.Listen(EventID.HERO_DRESS, OnHeroDress);
    }

    public void HideView()
    {
        infoView.SetActive(false);
        _subscriptions.End();
    }

    protected override void OnDestroy() => HideView();

    public void RefreshInfo()
    {
        BigInteger coins = PlayerMgr.Ins.GetCoinCountBigInt();
        playerCoin.Content = AttrUtil.Short(coins);
        playerDiamond.Content = AttrUtil.Short(PlayerMgr.Ins.DiamonCount);
        ShowLevel();
        ShowPortrait(HeroMgr.Ins.Dresses);
        // Income shall be felt, however often it comes.
        if (coins > _coins) NumberMotion.Pop(playerCoin.Transform);
        // Kept after spending too, so the next gain is measured from the lower count: after 500,
        // 300 and 350, the last step makes the number jump.
        _coins = coins;
    }

    private void ShowLevel() => playerLevel.Content = $"{HeroMgr.Ins.GetHeroTotalLevel()}";

    private void ShowPortrait(int hero)
    {
        string key = hero == 0 ? "" : ItemConfigTable.Ins.GetItemIcon(hero);
        // The icon is set only when its key differs from the one shown, as most refreshes concern
        // other things.
        if (playerIcon.Picture != key) playerIcon.SetIconKey(key);
    }

    /// <summary>
    /// The level shown is the total over the heroes, so it is asked for anew and the event's own
    /// numbers are not used.
    /// </summary>
    private void OnHeroLevelUp(int hero, int previousLevel) => ShowLevel();
    private void OnHeroDress(int previous, int hero) => ShowPortrait(hero);
}
