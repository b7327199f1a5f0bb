/*
 * Chooses which buttons to show for the hero in selectId and handles their clicks. Each handler
 * first builds an objection, a text that says why the act is refused or null when it may go ahead,
 * and passes it to Allows. Only then does Asking.Send run the request, view or advert. InitButtons
 * reads the same hero state as the objections, so a new condition usually has to go into both.
 */
namespace Kestrune.Client;

// The buttons at the foot. Only those that can act on the chosen hero are shown.
public sealed partial class HeroDetailUIView
{
    public const int StoneAdvert = AdvertId.ExpStones;

    private static bool HasStones => ItemMgr.Ins.GetCount(InitConfigTable.Ins.GetExpStoneId()) > 0;
    private static bool HasAdvert => AdMgr.Ins.UsesLeft(StoneAdvert) > 0;

    private (HeroSource Source, int Value) Obtain => HeroListConfigTable.Ins.GetObtain(selectId);
    /// <summary>
    /// Null means owned, so this serves both as a test and as the objection to show.
    /// </summary>
    private string? NotOwned => Heroes.ExistHero(selectId) ? null : "未获得该英雄";

    private void ListenToActions()
    {
        Listen(_uib.LevelupBtn.onClick, _ => onClickLevelup());
        // The button for a hero at top level shares the handler of the normal one; LevelObjection
        // then refuses with the text for top level.
        Listen(_uib.LevelupMaxBtn.onClick, _ => onClickLevelup());
        Listen(_uib.LevelupBtn.onLongPress, (_, _) => onLongPressLevelup());
        Listen(_uib.StarupBtn.onClick, _ => onClickStarup());
        Listen(_uib.DressBtn.onClick, _ => onClickDress());
        Listen(_uib.GetBuyBtn.onClick, _ => onClickGetBuy());
        Listen(_uib.GetFromBtn.onClick, _ => onClickGetFrom());
        Listen(_uib.AdBtn.onClick, _ => onClickAd());
    }

    private void InitButtons(bool isNew = false)
    {
        bool isOwned = Heroes.ExistHero(selectId), atGate = Heroes.IsAtStarGate(selectId), atTop = Heroes.IsAtTopLevel(selectId);
        // A hero at the star gate gets the star button in place of both level buttons. An unowned
        // hero gets either the buy button or the one that names its source, depending on whether
        // it is sold for diamonds.
        bool isLevelling = isOwned && !atGate, isForSale = Obtain.Source == HeroSource.Diamonds;
        _uib.DressBtn.GameObject.SetActive(isOwned);
        _uib.StarupBtn.GameObject.SetActive(atGate);
        _uib.LevelupBtn.GameObject.SetActive(isLevelling && !atTop);
        _uib.LevelupMaxBtn.GameObject.SetActive(isLevelling && atTop);
        _uib.AdBtn.ShowInPlace(isLevelling && !HasStones && HasAdvert, isNew);
        _uib.GetBuyBtn.GameObject.SetActive(!isOwned && isForSale);
        _uib.GetFromBtn.GameObject.SetActive(!isOwned && !isForSale);

        _uib.LevelupBtn.ShowPrice(InitConfigTable.Ins.GetExpStoneId(), 1);
        _uib.GetBuyBtn.ShowPrice(ItemId.Diamond, Obtain.Value);
        _uib.DressTxt.Content = selectId == Heroes.Dresses ? "已上阵" : "上阵";
        _uib.DressBtn.ShowUsable(selectId != Heroes.Dresses);
        _uib.GetFromTxt.Content = WhereToGet(Obtain.Source);
        // An obtain value of 0 makes the button both unclickable and unusable in look.
        _uib.GetFromBtn.interactable = Obtain.Value != 0;
        _uib.GetFromBtn.ShowUsable(Obtain.Value != 0);
    }

    /// <summary>
    /// Sources without a text of their own end in the default. That includes Diamonds, for which
    /// InitButtons hides this button.
    /// </summary>
    private static string WhereToGet(HeroSource source) => source switch
    {
        HeroSource.SignIn => "签到第2天获得",
        HeroSource.Diary => "英雄日记获得",
        HeroSource.FirstPurchase => "首充获得",
        HeroSource.League => "联赛商店兑换",
        HeroSource.Pass => "高级通行证获得",
        _ => "敬请期待",
    };

    private bool Allows(string? objection)
    {
        // Closes the open tip in Effects on every attempt, whether it is then allowed or refused.
        _uib.Effects.CloseCurTipe();
        return Asking.Allows(objection);
    }

    private string? LevelObjection()
    {
        // The order decides which reason is shown when several hold: ownership, then top level,
        // then the star gate, and the stones last.
        if (NotOwned != null) return NotOwned;
        if (Heroes.IsAtTopLevel(selectId)) return "已满级";
        if (Heroes.IsAtStarGate(selectId)) return "请先突破";
        return HasStones ? null : "经验石不足";
    }

    private void onClickLevelup()
    {
        if (Allows(LevelObjection())) Asking.Send(() => Heroes.ReqHeroStrength(selectId, 1));
    }

    /// <summary>One request at a time, and no waiting view: it would take the button from under the finger.</summary>
    private void onLongPressLevelup()
    {
        if (Heroes.CurState == 0 && Allows(LevelObjection()))
            Asking.Send(() => Heroes.ReqHeroStrength(selectId, 1), waits: false);
    }

    private string? StarObjection()
    {
        if (NotOwned != null) return NotOwned;
        // Full stars are recognised by a missing row: a hero with 5 stars is full when the table
        // has no row for 6.
        if (HeroStarConfigTable.Ins.GetConfig(Heroes.GetHeroStar(selectId) + 1) == null) return "已满星";
        return Heroes.IsAtStarGate(selectId) ? null : "请先升级";
    }

    private void onClickStarup()
    {
        // Opens the star view and sends no request itself, so there is no reply to wait for.
        if (Allows(StarObjection())) Asking.Send(() => UIRoot.ShowUI<HeroStarupUIView>(selectId), waits: false);
    }

    private void onClickDress()
    {
        // The hero already in use is refused first; for any other the objection is NotOwned, which
        // is null for an owned hero.
        if (Allows(selectId == Heroes.Dresses ? "重复上阵" : NotOwned)) Asking.Send(() => Heroes.ReqHeroPuton(selectId));
    }

    private string? BuyObjection()
    {
        // For other sources the value is not a price in diamonds, so the source is tested before
        // the value is compared with what the player has.
        if (Obtain.Source != HeroSource.Diamonds) return "该英雄不能购买";
        return PlayerMgr.Ins.EnoughDiamond(Obtain.Value) ? null : "钻石不足";
    }

    private void onClickGetBuy()
    {
        if (Allows(BuyObjection())) Asking.Send(() => Heroes.ReqHeroBuy(selectId));
    }

    private void onClickGetFrom() => Allows("未开放功能");

    private void onClickAd()
    {
        if (Allows(HasAdvert ? null : "今日广告次数已用完"))
            Asking.Send(() => AdMgr.Ins.Watch(StoneAdvert), waits: false);
    }
}
