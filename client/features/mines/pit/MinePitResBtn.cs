/*
 * Shows one tool with its count, or the advert button in its place when none is left. Init must
 * come first, since count and advert both follow from ItemId. The caller redraws the count through
 * UpdateData, while advert news refreshes the advert part by itself. A press goes to the callback,
 * and the mark of selection is set only through SetSelected.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>A tool of the pit's bar; when none is left, the advert that gives more.</summary>
public sealed class MinePitResBtn : UIParts
{
    public MinePitDownBtn _btn = null!;
    public FlagButton _adBtn = null!;
    public GameObject _selectTag = null!, _adGo = null!, _addBubbles = null!, _removeAdGo = null!;
    public Text _numText = null!, _adNumText = null!;

    private readonly Subscriptions _subscriptions = new();
    private Action<MinePitResBtn>? _selectedCallback;

    public int ItemId { get; private set; }

    public int AdId => AdvertOf(ItemId);

    /// <summary>
    /// Any tool but the drill and the bomb gets the pickaxe advert. Data is written out because
    /// plain ItemId means the property here.
    /// </summary>
    public static int AdvertOf(int tool) =>
        tool switch { Data.ItemId.Drill => AdvertId.Drill, Data.ItemId.Bomb => AdvertId.Bombs, _ => AdvertId.Pickaxes };

    private AdvertisementDto? Advert => AdMgr.Ins.GetAdInfo(AdId);

    private int AdvertsLeft => AdMgr.Ins.WatchesLeft(AdId);

    public void Init(int itemId)
    {
        ItemId = itemId;
        _btn.onClick.SetListener(OnClickBtn);
        _adBtn.onClick.SetListener((_, _) => OnClickAdBtn());
        // Held until the button is destroyed, so its advert count also follows while it is hidden.
        _subscriptions.Listen(EventID.AD_MODULE_INFO, UpdateAdInfo);
        UpdateData();
    }

    public void AddSelectedCallback(Action<MinePitResBtn> selected) => _selectedCallback = selected;

    public void SetSelected(bool isSelected) => _selectTag.SetActive(isSelected);

    public void UpdateData()
    {
        long held = ItemMgr.Ins.GetCount(ItemId);
        _numText.Content = $"{held}";
        _btn.GameObject.SetActive(held > 0);
        _adBtn.GameObject.SetActive(held < 1);
        UpdateAdInfo();
    }

    protected override void OnDestroy() => _subscriptions.End();

    private void UpdateAdInfo()
    {
        _adNumText.Content = $"{AdvertsLeft}/{Advert?.TotalCount ?? 0}";
        _adBtn.ShowUsable(AdvertsLeft > 0);
        _addBubbles.SetActive(AdvertsLeft > 0);
        _removeAdGo.SetActive(AdMgr.Ins.IsRemoveAd);
        _adGo.SetActive(!AdMgr.Ins.IsRemoveAd);
    }

    private void OnClickBtn() => _selectedCallback?.Invoke(this);

    private void OnClickAdBtn()
    {
        if (Advert == null) LogUtil.Error("广告信息出错");
        else if (AdvertsLeft > 0) AdMgr.Ins.Watch(AdId);
    }
}
