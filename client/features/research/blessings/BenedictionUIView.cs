/*
 * Draws the blessing cards and the advert rank, and turns taps into requests. Opening fills both;
 * afterwards events redraw them, BENEDICTION_INFO the cards and AD_MODULE_INFO the rank. A tap on
 * a card goes through ButtonEvent to Activate, which sends a request at once or offers an advert
 * first. The card itself changes only when an event brings the new blessing back.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class BenedictionUIBingding : BaseUIBinding
{
    public BenedictionItem[] Items = [];
    public RectTransform Window_Benediction = null!, Window_GoodSubscribers = null!;
    public GameObject buyGiftObj = null!, gsObj = null!;
    public Text vipLevel = null!, addAttr01 = null!, addAttr02 = null!;
    public Text vipLevel_g = null!, addAttr01_g = null!, addAttr02_g = null!, vipExp = null!;
    public ImageProgress vipProgress = null!;
}

/// <summary>The three blessings, and beside them the rank that watched adverts earn.</summary>
public sealed class BenedictionUIView : BaseUI<BenedictionUIBingding>
{
    private bool gsActive;

    protected override string _resKey => "UIAssets/main/Benediction/BenedictionUIView";

    private static BenedictionMgr Mgr => BenedictionMgr.Ins;

    protected override void Open(object[] args)
    {
        BenedictionRefresh();
        ShowVipInfo();
        Grow(_uib.Window_Benediction);
    }

    protected override void AddEvent()
    {
        ListenToFlags(ButtonEvent);
        Listen(EventID.BENEDICTION_INFO, BenedictionRefresh);
        Listen<BlessingDto>(EventID.BENEDICTION_RECEIVE, BenedictionReceive);
        Listen(EventID.AD_MODULE_INFO, ShowVipInfo);
    }

    private void ButtonEvent(string flag, GameObject button)
    {
        switch (flag)
        {
            case "Close": Shrink(_uib.Window_Benediction); break;
            case "OpenVip": OpenGoodSubscribers(); break;
            case "CloseVip": CloseGoodSubscribers(); break;
            // The button must sit inside a BenedictionItem, since that parent card tells which
            // blessing was tapped.
            case "OpenAd": Activate(button.GetComponentInParent<BenedictionItem>()!); break;
            case "BuyBenedcition":
                Shrink(_uib.Window_Benediction);
                UIRoot.GetSingleUI<MainUIView>()?.OpenShop("OpenSpecialShop", []);
                break;
        }
    }

    private void BenedictionRefresh()
    {
        // Zip pairs by position and stops at the shorter side: with two blessings and three cards,
        // the third card is left as it was.
        foreach ((BenedictionItem card, BlessingDto blessing) in _uib.Items.Zip(Mgr.BenedictionDtoList)) card.SetData(blessing);
        if (Mgr.BenedictionDtoList.Count < _uib.Items.Length)
            LogUtil.Debug($"Only {Mgr.BenedictionDtoList.Count} of {_uib.Items.Length} blessings are known");
        _uib.buyGiftObj.SetActive(!Mgr.IsAutoBlessing && !PlayerMgr.Ins.HideCharge);
    }

    private void BenedictionReceive(BlessingDto blessing)
    {
        // The card is found by config id, not by position; a blessing with no card here is passed
        // over.
        BenedictionItem? card = Array.Find(_uib.Items, item => item.Id == blessing.ConfigId);
        card?.SetData(blessing);
        card?.Celebrate();
    }

    private static void Activate(BenedictionItem card)
    {
        int id = card.Id, advert = BenedictionMgr.GetAdIdByBenediction(id);

        // Free uses go first, and only without them does the advert allowance count. With 0 free
        // and 0 adverts left the player gets just a message.
        if (Mgr.GetFreeCount(id) > 0) Receive();
        else if (AdMgr.Ins.UsesLeft(advert) < 1) Asking.Tell("今日次数已用完");
        else WatchAdUIView.Ask(advert, Receive, $"收看广告，获得{card.Name}！");

        void Receive() => Mgr.ReqBenedictionReceive(id);
    }

    private void ShowVipInfo()
    {
        (int rank, int exp) = (AdMgr.Ins.AdVipLevel, AdMgr.Ins.AdVipExp);
        AdVipConfig row = AdVipConfigTable.Ins.FindOrLast(rank);
        _uib.vipLevel.Content = _uib.vipLevel_g.Content = $"VIP {rank}";
        _uib.addAttr01.Content = _uib.addAttr01_g.Content = $"攻击力<color=#ACFF3A>+{row.atkPercent / 100}%</color>";
        _uib.addAttr02.Content = _uib.addAttr02_g.Content = $"体力<color=#ACFF3A>+{row.hpPercent / 100}%</color>";
        // A row with exp 0 has nothing to fill, so the bar shows full and nothing is divided by
        // zero. The cast keeps the fraction: 30 of 120 gives 0.25.
        _uib.vipProgress.FillAmount = row.exp == 0 ? 1 : exp / (float)row.exp;
        _uib.vipExp.Content = $"{exp}/{row.exp}";
    }

    private void OpenGoodSubscribers()
    {
        if (gsActive) return;
        gsActive = true;
        _uib.gsObj.SetActive(true);
        PopupMotion.Grow(_uib.Window_GoodSubscribers);
    }

    private void CloseGoodSubscribers()
    {
        if (!gsActive) return;
        // The flag falls at once, so a second close is ignored, while the object stays active
        // until the shrink has played.
        gsActive = false;
        PopupMotion.Shrink(_uib.Window_GoodSubscribers, () => _uib.gsObj.SetActive(false));
    }
}
