/*
 * Plays a row of comic panels, driven by its own animations and by taps. Both call PlayNextAction,
 * which uses progress as the index of the next panel and canClick as a lock while a panel slides
 * in. When no panel is left it sets canClose, and the next tap closes the window.
 */
namespace Kestrune.Client;

public sealed class LeagueTipUIBingding : BaseUIBinding
{
    public RectTransform[] actions = null!;
    public GameObject continueTxt = null!;
    public FlagButton clickBtn = null!;
}

/// <summary>The league's rules as a comic strip. Its panels come one after the other by themselves; a tap hurries them.</summary>
public sealed class LeagueTipUIView : BaseUI<LeagueTipUIBingding>
{
    private const float SlideWay = 140, SlideSeconds = 0.35f;

    private int progress;
    private bool canClick, canClose;

    protected override string _resKey => "UIAssets/League/LeagueTipUIView";

    protected override void Open(object[] args)
    {
        (progress, canClick, canClose) = (0, true, false);
        _uib.continueTxt.SetActive(false);
        foreach (RectTransform panel in _uib.actions)
        {
            // A slide left from an earlier showing would go on moving its panel and raise progress
            // out of turn.
            Tween.KillAll(panel);
            panel.GameObject.SetActive(false);
        }
        PlayNextAction();
    }

    /// <summary>Only a tap closes: the end of a panel's flash asks for the next one, too.</summary>
    protected override void AddEvent() => Listen(_uib.clickBtn.onClick, (_, _) =>
    {
        if (canClose) Close(true);
        else PlayNextAction();
    });

    private void PlayNextAction()
    {
        if (progress >= _uib.actions.Length)
        {
            canClose = true;
            _uib.continueTxt.SetActive(true);
        }
        else if (canClick)
        {
            SlideIn(_uib.actions[progress]);
        }
    }

    private void SlideIn(RectTransform panel)
    {
        // Locked until the slide ends after 0.35 seconds, which also raises progress. The flash
        // takes 0.3 + 0.1 + 0.1 = 0.5 seconds, so its end already finds the next panel. If a tap
        // at 0.4 seconds has started that one, the flash finds the lock set and does nothing.
        canClick = false;
        panel.GameObject.SetActive(true);
        Curtain.Cover(panel.GameObject);
        // Panels with an even index come from the left at -140, the odd ones from the right at
        // 140.
        panel.LocalPosition = panel.LocalPosition with { X = progress % 2 == 0 ? -SlideWay : SlideWay };
        Tween.MoveX(panel, 0, SlideSeconds).Ease(Ease.OutBounce).OnComplete(() => (canClick, progress) = (true, progress + 1));

        Image mask = panel.Find("acMask")!.GetComponent<Image>()!;
        Tween.Sequence()
            .Append(Tween.Color(mask, Color.Black, 0.3f))
            .Append(Tween.Color(mask, Color.White, 0.1f))
            .Append(Tween.Alpha(mask, 0, 0.1f))
            .Link(mask).OnComplete(PlayNextAction);
    }
}
