/*
 * Shows the price, the season's art and the first hero of the bought track, and starts the
 * payment. Refresh reads it all from PassportMgr, both at opening and on BattlePassInfoDetail, so
 * the window turns to owned when the server's message arrives and not when the button is tapped.
 */
namespace Kestrune.Client;

public sealed class PassportBuyUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public Image HeadArt = null!, heroIcon = null!, expIcon = null!;
    public FigureImage heroFigure = null!;
    public Text priceTxt = null!, heroTxt = null!, inviteTxt = null!;
    public FlagButton buyBtn = null!;
}

/// <summary>What the bought pass brings. It stays open over the payment, and then says that the pass is owned.</summary>
public sealed class PassportBuyUIView : BaseUI<PassportBuyUIBingding>
{
    protected override string _resKey => "UIAssets/Passport/PassportBuyUIView";

    protected override void AddEvent()
    {
        ListenToFlags(FlagEvent);
        Listen(EventID.BattlePassInfoDetail, Refresh);
    }

    protected override void Open(object[] args)
    {
        Grow(_uib.window);
        Refresh();
    }

    private void Refresh()
    {
        PassportMgr pass = PassportMgr.Ins;
        _uib.priceTxt.Content = pass.PriceText;
        _uib.buyBtn.ShowUsable(!pass.UnlockHigherPass);
        _uib.expIcon.Picture = pass.ExpIcon;
        // A theme this client does not know leaves the art as it was.
        if (pass.Theme is { } theme) (_uib.HeadArt.Picture, _uib.heroFigure.Figure) = (theme.Background, theme.CharacterShow ?? "");
        // Without a hero on the bought track, the hero's texts and icon are left untouched.
        if (pass.FindBestReward() is var (level, hero)) ShowHero(level, hero);
    }

    /// <summary>The seasons come round again; nobody is to pay for a hero twice without knowing.</summary>
    private void ShowHero(int level, ItemConfig hero)
    {
        _uib.inviteTxt.Content = $"和{hero.Name}一起踏上新赛季";
        _uib.heroIcon.Picture = hero.Icon ?? "";
        // An owned hero gets the text that says stones are given instead; otherwise the text names
        // the level that brings the hero.
        _uib.heroTxt.Content = HeroMgr.Ins.ExistHero(hero.TypeId)
            ? $"已拥有{hero.Name}，再次获得时改发突破石"
            : $"升到{level}级，英雄{hero.Name}加入队伍";
    }

    private void FlagEvent(string flag, GameObject button)
    {
        // The names must match the flags of the window's buttons; other flags do nothing.
        if (flag == "Close") Shrink(_uib.window);
        else if (flag == "ClickBuy") PassportMgr.Ins.BuyHigherPassport();
    }
}
