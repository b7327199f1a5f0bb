/*
 * Shows what a hero's next star brings and costs, and asks the server for it. Everything is
 * derived from heroId, set by Open, and from the current state of HeroMgr and the player's stocks.
 * A tap runs Objection and sends the request if nothing stands against it. The answer comes back
 * as HERO_STAR_UP, which replaces this view with the ceremony.
 */
namespace Kestrune.Client;

public sealed class HeroStarupUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public FigureImage HeroIcon = null!;
    public StarStrip StarRow = null!;
    public Text NameTxt = null!, Level1Txt = null!, Level2Txt = null!, PropertyTxt = null!, GoldTxt1 = null!, TuposhiTxt2 = null!;
    public AnimatedButton StarupBtn = null!;
    public FlagButton CloseBtn = null!;
}

/// <summary>What a hero's next star gives and costs.</summary>
public sealed class HeroStarupUIView : BaseUI<HeroStarupUIBingding>
{
    private int heroId;

    protected override string _resKey => "UIAssets/Hero/HeroStarupUIView";

    public override object[] SampleArgs => [HeroMgr.Ins.Dresses];

    private int Star => HeroMgr.Ins.GetHeroStar(heroId);
    /// <summary>
    /// Null once there is no row after the present star; costs then fall back to 0 and Objection
    /// stops the request.
    /// </summary>
    private HeroStarConfig? Next => HeroStarConfigTable.Ins.GetConfig(Star + 1);
    private string Coins => Next?.coinCost ?? "0";
    private int Stones => Next?.heroPromotionCost ?? 0;

    // A player's very first star is free.
    private static bool IsFree => !HeroMgr.Ins.HasAnyHeroStar();
    /// <summary>
    /// Being free waives coins and stones, but not the level that Objection demands.
    /// </summary>
    private bool HasCoins => IsFree || PlayerMgr.Ins.EnoughCoin(Coins);
    private bool HasStones => IsFree || ItemMgr.Ins.GetCount(InitConfigTable.Ins.GetGrowupStoneId()) >= Stones;

    protected override void AddEvent()
    {
        Listen(_uib.StarupBtn.onClick, _ => OnClickStarup());
        Listen(_uib.CloseBtn.onClick, (_, _) => Leave(_uib.popupRoot));
        Listen<int, int>(EventID.HERO_STAR_UP, onStarUp);
    }

    /// <summary>[hero id]</summary>
    protected override void Open(object[] args)
    {
        heroId = (int)args[0];
        HeroListConfig hero = HeroListConfigTable.Ins.GetConfigItemById(heroId)!;
        _uib.NameTxt.Content = hero.HeroName;
        _uib.HeroIcon.Figure = hero.HeroUISpine;
        _uib.StarRow.Count = HeroStarConfigTable.Ins.MostStars;
        _uib.StarRow.Lit = Star;
        // A hero with 2 stars shows the levels in the rows for stars 3 and 4. Where a row is
        // missing, his own maximum level is shown.
        _uib.Level1Txt.Content = $"LV{Next?.Level ?? hero.MaxLevel}";
        _uib.Level2Txt.Content = $"{HeroStarConfigTable.Ins.GetConfig(Star + 2)?.Level ?? hero.MaxLevel}";
        // The bonus is that of the next star, or of the present one when there is no next.
        _uib.PropertyTxt.Content = HeroBonus.OfStars(heroId, Next?.TypeId ?? Star).Text;
        ShowCost(_uib.GoldTxt1, AttrUtil.Short(Coins), HasCoins);
        ShowCost(_uib.TuposhiTxt2, $"{Stones}", HasStones);
        Enter(_uib.popupRoot);
    }

    private void ShowCost(Text label, string cost, bool isAffordable)
    {
        label.Content = IsFree ? "免费" : cost;
        PriceTag.Paint(label, isAffordable, _uib.NameTxt.OutlineColor);
    }

    /// <summary>
    /// Gives the first obstacle, or null if there is none. The missing row is asked first, because
    /// without it the costs are 0 and would look affordable.
    /// </summary>
    private string? Objection()
    {
        if (Next == null) return "已经突破到最高等级";
        if (!HeroMgr.Ins.IsAtStarGate(heroId)) return "等级不足";
        if (!HasCoins) return "金币不足";
        return HasStones ? null : "突破石不足";
    }

    private void OnClickStarup()
    {
        // Checked anew at the tap, as stocks may have changed since the labels were painted in
        // Open.
        if (Asking.Allows(Objection())) Asking.Send(() => HeroMgr.Ins.ReqHeroStar(heroId));
    }

    private void onStarUp(int starredId, int oldStar)
    {
        Asking.Answered();
        // This view goes before the ceremony opens, which reads the new star count from HeroMgr
        // itself.
        Close(true);
        UIRoot.ShowUI<HeroEffectStarupUIView>(starredId);
    }
}
