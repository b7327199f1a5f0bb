/*
 * Offers the reward of a tapped chest, in return for an advert unless adverts are removed. Open
 * takes the chest id, notes the current top stage and draws the chest. Claim hands the request to
 * AdMgr as a callback, and both buttons finish in End, which lets FlyingChestMgr start the wait
 * for the next chest.
 */
namespace Kestrune.Client;

public sealed class FlyingChestTipsUIBingding : BaseUIBinding
{
    public RectTransform PopupRoot = null!;
    public IconImage ChestIcon = null!, RewardIcon = null!;
    public Text DesText_1 = null!, DesText_2 = null!;
    public FlagButton CancelBtn = null!, GetRewardBtn = null!;
    public GameObject AdTag = null!, NonAdTag = null!;
}

/// <summary>What a caught chest holds, and the advert that opens it.</summary>
public sealed class FlyingChestTipsUIView : BaseUI<FlyingChestTipsUIBingding>
{
    private int _chestId, _topStageId;

    protected override string _resKey => "UIAssets/main/FlyingChest/FlyingChestTipsUiView";

    public override object[] SampleArgs => [1001];

    protected override void AddEvent()
    {
        Listen(_uib.CancelBtn.onClick, (_, _) => End());
        Listen(_uib.GetRewardBtn.onClick, (_, _) => Claim());
    }

    /// <summary>[chest id]</summary>
    protected override void Open(object[] args)
    {
        _chestId = (int)args[0];
        // Read once, so the coins shown and the stage sent with the claim belong together even if
        // the player advances meanwhile.
        _topStageId = MainStageMgr.Ins.TopStageId;

        bool isFree = AdMgr.Ins.IsRemoveAd;
        // With adverts removed there is nothing to decline, which leaves claiming as the only
        // button.
        _uib.CancelBtn.GameObject.SetActive(!isFree);
        _uib.AdTag.SetActive(!isFree);
        _uib.NonAdTag.SetActive(isFree);
        if (FlyingChestConfigTable.Ins.GetConfigItemById(_chestId) is { } chest) ShowChest(chest);
        SoundMgr.Ins.PlayByAudioId(SoundId.Chest);
        Enter(_uib.PopupRoot);
    }

    private void ShowChest(FlyingChestConfig chest)
    {
        _uib.ChestIcon.SetIconKey(chest.Show);
        _uib.RewardIcon.SetIconKey(chest.Icon);
        _uib.DesText_1.Content = chest.Desc;
        // Coin chests show an amount instead of their text: with a stage gold of 200 and para0 of
        // 30, Short gets 6000.
        _uib.DesText_2.Content = chest.ChestType == FlyingChestConfigTable.CoinType
            ? AttrUtil.Short(IdleChestConfigTable.Ins.GetStageGold(_topStageId) * chest.para0)
            : chest.Text ?? "";
    }

    private void Claim()
    {
        if (FlyingChestConfigTable.Ins.Find(_chestId) is { } chest)
        {
            // The advert ends long after this view.
            int stage = _topStageId;
            AdMgr.Ins.Watch(chest.advertisement, () => FlyingChestMgr.Ins.ReqCatch(chest.TypeId, chest.advertisement, stage));
        }
        // Runs without a config as well, and does not wait for the advert. Without it the tip
        // would stay open, and the chest under way would hold up the next one.
        End();
    }

    private void End()
    {
        FlyingChestMgr.Ins.CatchOrFlyAway();
        Leave(_uib.PopupRoot);
    }
}
