/*
 * Offers the club membership for sale and plays an opening animation each time Open runs. AddEvent
 * has to measure the lower part's resting place before OpenCurtain displaces it. RefreshWindow
 * chooses between the member mark and the priced buy button, on opening and again at each
 * ROLE_REFRESH, so a purchase shows without reopening.
 */
using System.Numerics;

namespace Kestrune.Client;

public sealed class ClubVipUIBingding : BaseUIBinding
{
    public Image titleIcon = null!;
    public Text title = null!, priceTxt = null!;
    public RectTransform titleBg = null!, items = null!, mask = null!, window = null!, downRect = null!;
    public GameObject usingRect = null!, buyBtn = null!;
}

/// <summary>Sells the club membership, or shows that the player is a member.</summary>
public sealed class ClubVipUIView : BaseUI<ClubVipUIBingding>
{
    private const int VipGiftId = ChargeConfigTable.ClubMembership;

    protected override string _resKey => "UIAssets/ClubVip/ClubVipUIView";

    /// <summary>Where the lower part comes to rest.</summary>
    private float _downY;

    protected override void Open(object[] args)
    {
        // A PlayAnim still running from an earlier opening would scale the same parts against the
        // new one.
        _uib.StopAllRoutines();
        _uib.StartRoutine(PlayAnim());
        RefreshWindow();
    }

    protected override void AddEvent()
    {
        // Read while the part stands where the layout puts it. OpenCurtain sets it 300 lower, and
        // a reading taken then would become the new resting place.
        _downY = _uib.downRect.LocalPosition.Y;
        Listen(EventID.ROLE_REFRESH, RefreshWindow);
        ListenToFlags((flag, _) =>
        {
            if (flag == "BuyVip") ChargeMgr.Ins.StartPay(VipGiftId);
            else if (flag == "Close") Close(true);
        });
    }

    /// <summary>The curtain needs sizes of its own, so no anchor follows the screen's height.</summary>
    protected override void Update() => _uib.window.Height = _uib.mask.Height = _uib.Rect.Height;

    private void RefreshWindow()
    {
        bool isMember = PlayerMgr.Ins.IsMember;
        _uib.usingRect.SetActive(isMember);
        _uib.buyBtn.SetActive(!isMember);
        if (!isMember) _uib.priceTxt.Content = ShopMgrTool.PriceText(VipGiftId);
    }

    /// <summary>A curtain opens, the badge lights up, and the benefits pop in one after the other.</summary>
    private IEnumerator<Wait> PlayAnim()
    {
        OpenCurtain();
        // As long as the mask takes to widen, so the badge grows only once the curtain is open.
        yield return Wait.Seconds(0.4f);

        Tween.Scale(_uib.titleIcon.Transform, 1, 0.15f).Ease(Ease.OutBack);
        yield return Wait.Seconds(0.1f);

        _uib.titleIcon.Color = Color.White;
        Tween.ScaleX(_uib.titleBg, 1, 0.2f).Ease(Ease.OutBack).OnComplete(() => Tween.Alpha(_uib.title, 1, 0.05f));
        yield return Wait.Seconds(0.1f);

        foreach (Transform item in _uib.items.Children)
        {
            // The shrink back to 1 is not waited for, so it overlaps the next item's swelling. The
            // first item starts 0.6 s after the opening; with five items the button follows at 1.2
            // s.
            Tween.Scale(item, 1.4f, 0.1f);
            yield return Wait.Seconds(0.1f);
            Tween.Scale(item, 1, 0.1f);
        }
        yield return Wait.Seconds(0.1f);
        Tween.Scale(_uib.buyBtn.Transform, 1, 0.15f).Ease(Ease.OutBack);
    }

    /// <summary>All that is to pop in waits behind it, dark or folded.</summary>
    private void OpenCurtain()
    {
        Vector2 size = _uib.Rect.Size;
        _uib.window.Size = size;
        // Starts as a strip 20 wide and ends 50 wider than the window: 20 to 1130 on a width of
        // 1080. Update writes only heights, so it leaves this widening alone.
        _uib.mask.Size = new Vector2(20, size.Y);
        Tween.Size(_uib.mask, new Vector2(size.X + 50, size.Y), 0.4f).Ease(Ease.Linear);
        _uib.titleIcon.Transform.LocalScale = new Vector3(0.7f, 0.7f, 1);
        _uib.titleBg.LocalScale = new Vector3(0, 1, 1);
        // Hidden by scale, since RefreshWindow owns the active flag and may set it in
        // mid-animation.
        _uib.buyBtn.Transform.LocalScale = new Vector3(0, 0, 1);
        foreach (Transform item in _uib.items.Children) item.LocalScale = new Vector3(0, 0, 1);
        Tween.KillAll(_uib.downRect);
        _uib.downRect.SetLocalPos_y(_downY - 300);
        Tween.MoveY(_uib.downRect, _downY, 0.3f).Ease(Ease.InSine);
        _uib.titleIcon.Color = Color.Black;
        _uib.title.Color = Color.White.WithAlpha(0);
    }
}
