/*
 * Shows the item whose id is the first argument and plays its reveal as one timed sequence. Open
 * fills the icon and the texts before the sequence starts, and Reveal then runs BurstOpen and
 * ShowSupply as callbacks at set points in it. The sequence is kept in _reveal, and whether it is
 * still alive decides if a tap on the button finishes the reveal or closes the popup.
 */
using System.Numerics;

namespace Kestrune.Client;

public sealed class SuppliesRewardTipsUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!, titleNode = null!, itemNode = null!, descNode = null!, goonNode = null!;
    public GameObject effectNode = null!, Lid = null!;
    public IconImage ShowItemIcon = null!;
    public Text NameTxt = null!, GradeTxt = null!;
    public HyperlinkText Desc = null!;
    public BasicButton SureBtn = null!;
}

/// <summary>A crate jumps up and bursts open, and out comes a new supply.</summary>
public sealed class SuppliesRewardTipsUIView : BaseUI<SuppliesRewardTipsUIBingding>
{
    private const float Step = 0.3f, Swell = 0.2f, Rise = 30, OpenedNoticeSeconds = 1.25f;

    private Tween _reveal = null!;

    protected override string _resKey => "UIAssets/Supplies/SuppliesRewardTipsUIView";
    public override object[] SampleArgs => [65010];

    protected override void AddEvent() => Listen(_uib.SureBtn.onClick, (_, _) => OnClickSure());

    /// <summary>[supply]</summary>
    protected override void Open(object[] args)
    {
        // The first argument must be an int that is an id in the item table, since the row is used
        // without a null check.
        ItemConfig item = ItemConfigTable.Ins.GetConfigItemById((int)args[0])!;
        _uib.ShowItemIcon.Picture = item.Icon ?? "";
        _uib.NameTxt.Content = item.Name;
        _uib.GradeTxt.Content = ItemConfigTable.Ins.GetQualityName(item.Grade);
        _uib.Desc.Content = SuppliesMgr.Ins.Describe(item.TypeId);
        Enter(_uib.popupRoot);
        Reveal(_uib.itemNode);
    }

    /// <summary>The guide must not point at anything before the supply is out.</summary>
    protected override void TriggerOpenedEvent() => After(OpenedNoticeSeconds, base.TriggerOpenedEvent);

    private void Reveal(Transform crate)
    {
        // The resting height is read before the crate is lowered, because MoveY ends there: with a
        // rest of 0 the crate starts at -30.
        float rest = crate.LocalPosition.Y;
        Curtain.Cover(crate.GameObject);
        crate.LocalPosition -= Vector3.UnitY * Rise;
        // Counted from the end of the first wait, the lid bursts at 0.6 s, the supply pops at 0.9
        // s and goonNode follows at 1.1 s, when the other parts are at their largest.
        _reveal = Tween.Sequence()
            .Wait(PopupMotion.Seconds).Call(() => crate.GameObject.SetActive(true))
            .Append(Tween.MoveY(crate, rest, Step))
            .Append(Tween.Scale(crate, 2, Step).Ease(Ease.OutBack)).Call(BurstOpen)
            .Append(Tween.Scale(crate, 1, Step).Ease(Ease.InBack)).Call(ShowSupply)
            .Wait(Swell).Call(() => Pop(_uib.goonNode))
            .Link(crate).Unscaled();
    }

    private void BurstOpen()
    {
        _uib.effectNode.SetActive(true);
        _uib.Lid.SetActive(false);
        SoundMgr.Ins.PlayByAudioId(SoundId.Reveal);
    }

    private void ShowSupply()
    {
        Pop(_uib.ShowItemIcon.Transform);
        Pop(_uib.titleNode);
        Pop(_uib.descNode);
    }

    private static void Pop(Transform part)
    {
        // Shrunk before it is activated, so that it does not flash up at full size. It then swells
        // to 1.3 in 0.2 s and settles at 1 in 0.3 s, in a sequence of its own that is not part of
        // _reveal.
        part.LocalScale = new Vector3(0.3f, 0.3f, 1);
        part.GameObject.SetActive(true);
        Curtain.Cover(part.GameObject);
        Tween.Sequence()
            .Append(Tween.Scale(part, 1.3f, Swell).Ease(Ease.OutBack))
            .Append(Tween.Scale(part, 1, Step).Ease(Ease.OutBack))
            .Link(part).Unscaled();
    }

    /// <summary>Who taps before the supply is out sees it at once, and the next tap sends it away.</summary>
    private void OnClickSure()
    {
        if (!_reveal.IsAlive)
        {
            Dismiss(_uib.popupRoot);
            return;
        }
        _reveal.Complete();
        // Who taps on can read it first.
        PointerInput.Renew(_uib.SureBtn.GameObject);
    }
}
