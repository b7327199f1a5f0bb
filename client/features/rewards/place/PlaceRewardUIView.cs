using System.Numerics;

namespace Kestrune.Client;

public sealed class PlaceRewardUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public Text collectTimeTxt = null!, coinTxt = null!, earningTxt = null!, exTimeTxt = null!, limitTxt = null!;
    public ImageProgress timeFill = null!;
    public CommonRewardList rewardList = null!;
    public GameObject noItems = null!;
    public FlagButton exBtn = null!;
}

/// <summary>What the party has earned by itself. It is the player's already: the tap that opened the window collected it.</summary>
public sealed class PlaceRewardUIView : BaseUI<PlaceRewardUIBingding>
{
    private const int SecondsInMinute = 60;

    private int collectionTime;
    private Routine? _reveal;

    /// <summary>The extra reward was asked for from this window.</summary>
    private bool isExReward;

    /// <summary>The extra reward needs no offering when this window goes: it was offered, or is not due.</summary>
    private bool openedExUI;

    protected override string _resKey => "UIAssets/main/Place/PlaceRewardUIView";

    public override object[] SampleArgs => [30000, 9000];

    private int CoinIcons => Math.Max(9, collectionTime / PlaceMgr.PlaceIntervalTime) + 3;

    /// <summary>[seconds collected, seconds since the last extra reward]</summary>
    protected override void Open(object[] args)
    {
        isExReward = false;
        collectionTime = Math.Max(SecondsInMinute, (int)args[0]);
        ShowEarnings();
        ShowExtra(PlaceMgr.Ins.ExtraIntervalTime - (int)args[1]);

        _uib.noItems.SetActive(PlaceMgr.Ins.NormalItems.Count == 0);
        _uib.rewardList.ClearItemScripts();
        SoundMgr.Ins.PlayByAudioId(SoundId.Chest);
        Grow(_uib.window);
        _reveal?.Stop();
        _reveal = After(PopupMotion.Seconds, () => _uib.rewardList.ShowItemRewardList(PlaceMgr.Ins.NormalItems, showCount: true));
    }

    protected override void AddEvent() => ListenToFlags((flag, _) =>
    {
        if (flag == "Get") CloseWindow();
        if (flag == "GetEx") OpenExtra();
    });

    /// <summary>A reward was granted; the next extra one is so many seconds away.</summary>
    public void GetExReward(int exTime)
    {
        if (isExReward) ShowExtra(exTime);
    }

    private void ShowEarnings()
    {
        int minutes = collectionTime / SecondsInMinute, most = PlaceMgr.Ins.MaxCollectionTime;
        BigInteger coins = PlaceMgr.Ins.NormalCoins is "" ? 0 : BigInteger.Parse(PlaceMgr.Ins.NormalCoins);
        _uib.coinTxt.Content = AttrUtil.Short(coins);
        _uib.earningTxt.Content = AttrUtil.Short(coins / minutes) + "/m";
        _uib.collectTimeTxt.Content = $"收集 <color=yellow><size=35>{minutes}</size></color> 分钟";
        _uib.timeFill.FillAmount = (float)collectionTime / most;
        _uib.limitTxt.Content = $"最多累积{most / TimeSpan.SecondsPerHour}小时";
    }

    private void ShowExtra(int wait)
    {
        bool isDue = wait < 1;
        openedExUI = !isDue;
        _uib.exBtn.SetActive(isDue);
        _uib.exTimeTxt.Content = isDue ? "领取额外奖励" : $"{wait / SecondsInMinute}分钟\r\n下次额外奖励";
    }

    private void OpenExtra()
    {
        openedExUI = isExReward = true;
        UIRoot.ShowUI<PlaceExRewardUIView>();
    }

    private void CloseWindow()
    {
        if (!openedExUI) OpenExtra();
        isExReward = false;
        IdleRewardFlight.Start(IdleRequest.Gathered, _uib.coinTxt, CoinIcons, _uib.rewardList);
        Shrink(_uib.window);
    }
}
