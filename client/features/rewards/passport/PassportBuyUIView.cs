namespace Kestrune.Client;

public sealed class PassportBuyUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public Image HeadArt = null!;
    public Text priceTxt = null!, heroTxt = null!;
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
        _uib.priceTxt.Content = PassportMgr.Ins.PriceText;
        if (PassportMgr.Ins.Theme is { } theme) _uib.HeadArt.Picture = theme.Background;
        if (PassportMgr.Ins.FindBestReward() is var (level, hero)) _uib.heroTxt.Content = Promise(level, hero);
    }

    /// <summary>Every season offers the same hero; nobody is to pay for her twice without knowing.</summary>
    private static string Promise(int level, ItemConfig hero) => HeroMgr.Ins.ExistHero(hero.TypeId)
        ? $"已拥有{hero.Name}，再次获得时改发成长石"
        : $"升到{level}级，至尊英雄{hero.Name}加入队伍";

    private void FlagEvent(string flag, GameObject button)
    {
        if (flag == "Close") Shrink(_uib.window);
        else if (flag == "ClickBuy") PassportMgr.Ins.BuyHigherPassport();
    }
}
