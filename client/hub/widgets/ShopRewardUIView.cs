/*
 * Shows one batch of rewards, in a layout that depends on how many there are. Open switches
 * between the single picture and the grid, has ShowSingle or ShowList set the height of the stage,
 * then places the title by it and moves the view under the layer it was given. RewardMgr opens it
 * and holds its queue meanwhile; Close reports back so that the next reward can follow.
 */
using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class ShopRewardUIBingding : BaseUIBinding
{
    public GameObject vvvvvipObj = null!;
    public RectTransform window = null!, stage = null!, crown = null!;
    public GameObject singleObj = null!;
    public IconImage singleIcon = null!;
    public Transform titleBar = null!;
    public Text title = null!, name = null!;
    public GameObject particle = null!;
    public CommonRewardList rewardList = null!;
    public FlagButton sureBtn = null!;
}

/// <summary>What the player just received: one thing big, or several in a grid.</summary>
public sealed class ShopRewardUIView : BaseUI<ShopRewardUIBingding>
{
    /// <summary>
    /// Number of rewards from which the list shakes: 11 do, 10 do not.
    /// </summary>
    private const int ShakeFrom = 11;
    private const float SingleHeight = 470, StageRim = 130;

    /// <summary>The title stands so far above the middle of the stage that hangs from it; for club members both hang lower.</summary>
    private const float TitleY = 500, VipTitleY = 410, StageBelowTitle = 552;

    protected override string _resKey => "UIAssets/CommonUI/ShopRewardUIView";

    public override object[] SampleArgs =>
    [
        "获得奖励！",
        new ShowItem[] { new() { ItemConfigId = ItemId.Coin, Count = 500 }, new() { ItemConfigId = ItemId.Diamond, Count = 100 } },
        UIRoot.GetLayer(UILayer.PopUp),
        false,
    ];

    /// <summary>[title, rewards, layer's root, for club members]</summary>
    protected override void Open(object[] args)
    {
        var rewards = (IReadOnlyList<ShowItem>)args[1];
        bool isVip = args[3] is true, isSingle = rewards.Count == 1;
        _uib.title.Content = (string)args[0];
        _uib.vvvvvipObj.SetActive(isVip);
        _uib.singleObj.SetActive(isSingle);
        _uib.rewardList.GameObject.SetActive(!isSingle);
        // Showing rewards adds to the list, so what an earlier opening left must go first.
        _uib.rewardList.ClearItemScripts();

        SoundMgr.Ins.PlayByAudioId(isSingle ? SoundId.RewardOne : SoundId.RewardMany);
        if (isSingle) ShowSingle(rewards[0]);
        else ShowList(rewards, isVip);
        // Must follow ShowSingle or ShowList, since the crown's place depends on the stage height
        // they set.
        PlaceTitle(isVip ? VipTitleY : TitleY);

        transform!.SetParent((Transform)args[2], keepWorldPosition: false);
        Particles.Restart(_uib.particle);
        Grow(_uib.window);
    }

    /// <summary>It sits on the stage's upper edge, however high that is.</summary>
    private void PlaceTitle(float y)
    {
        _uib.titleBar.LocalPosition = new Vector3(0, y, 0);
        _uib.stage.AnchoredPosition = new Vector2(0, y - StageBelowTitle);
        // For a single reward at title height 500 the stage's middle is at 500 - 552 = -52 and the
        // crown at 235 - 552 = -317 from the title. Both routes lead to the upper edge: 500 - 317
        // = -52 + 235 = 183.
        _uib.crown.AnchoredPosition = new Vector2(0, _uib.stage.Height / 2 - StageBelowTitle);
    }

    private void ShowSingle(ShowItem reward)
    {
        // RewardMgr drops items that the tables lack before it opens this view, so the lookup
        // counts on a result.
        ItemConfig item = ItemConfigTable.Ins.GetConfigItemById(reward.ItemConfigId)!;
        _uib.stage.Height = SingleHeight;
        _uib.singleIcon.SetIconKey(item.Icon);
        // A shortened count goes first, then a lone piece shows its name, and 5 pieces read x5.
        _uib.name.Content = ItemFace.IsShortened(reward) ? ItemFace.CountOf(reward)
            : reward.Count == 1 ? item.Name
            : $"x{reward.Count}";
    }

    private void ShowList(IReadOnlyList<ShowItem> rewards, bool isVip)
    {
        // Set before the stage is measured, because this height is the cap used there.
        _uib.rewardList.Rect.SetSizeY(isVip ? 700 : 800);
        // The fewer they are, the larger each one.
        _uib.rewardList.CellSize = rewards.Count switch { <= 3 => 184, <= 8 => 146, _ => 116 };
        // A content height of 400 gives a stage of 530. One of 900 is capped at 800, or 700 for
        // club members, giving 930 or 830.
        _uib.stage.Height = Math.Min(_uib.rewardList.HeightOf(rewards.Count), _uib.rewardList.Rect.Height) + StageRim;
        _uib.rewardList.enableShake = rewards.Count >= ShakeFrom;
        _uib.rewardList.ShowItemRewardList(rewards, showCount: true);
    }

    protected override void AddEvent() => Listen(_uib.sureBtn.onClick, (_, _) => Shrink(_uib.window));

    /// <summary>However it closes, the next reward may come.</summary>
    public override void Close(bool isDestroy)
    {
        // This view closes before the queue moves on, because CloseCurShow may at once open the
        // same kind of view for the next reward.
        base.Close(isDestroy);
        RewardMgr.Ins.CloseCurShow();
    }
}
