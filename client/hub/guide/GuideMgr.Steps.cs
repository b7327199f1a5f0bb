namespace Kestrune.Client;

// One step after the other. No step may trap the player: one whose view or target does not come, or goes away, is passed.
public sealed partial class GuideMgr
{
    private const float LayoutSeconds = 0.1f, SettleSeconds = 0.4f, HoleScale = 2, HoleSeconds = 0.2f;

    /// <summary>Seconds that a step waits for a view or a tappable target; and for a view that is there to say it is ready.</summary>
    private const float Patience = 1.5f, RevealPatience = 8;

    private readonly Subscriptions _stepEvents = new();
    private Routine? _step;

    /// <summary>The view that handed out the target, and the list that is held still for it.</summary>
    private UIContainer? curUiContainer;
    private ScrollView? scrollRect;

    /// <summary>The view that the last step waited for in vain; the next ones in it need not wait again.</summary>
    private string? _missedView;

    /// <summary>The step whose early save has been sent.</summary>
    private GuideConfig? _saved;

    /// <summary>The current step, or 0.</summary>
    public int CurGuideId { get; private set; }

    public GuideConfig? CurConfig { get; private set; }

    public void StartGuide()
    {
        LogUtil.Debug($"强引导开始{CurGuideId}");
        GuideController.Block();
        CurConfig = GuideConfigTable.Ins.GetConfigItemById(CurGuideId);
        _step = GlobalMonoMgr.Ins.StartRoutine(Play(CurConfig));
    }

    /// <summary>Ends the current step and goes on.</summary>
    public void ContinueGuide()
    {
        if (CurGuideId == 0) return;
        EndStep();
        CurGuideId = CurConfig?.NextId ?? 0;
        isRealOver = CurGuideId == 0;
        if (isRealOver)
        {
            RequestFinishGuide(GuideGroup);
            LogUtil.Debug($"引导组结束{GuideGroup}");
            return;
        }
        SaveBeforePaying();
        StartGuide();
    }

    /// <summary>
    /// Asked as soon as the target is pressed, so that the save leaves before the payment: the other way round, a program
    /// that is killed between the two would have him pay again.
    /// </summary>
    public void SaveBeforePaying()
    {
        if (CurConfig is not { Condition: GuideConfig.SavesEarly } step || _saved == step) return;
        _saved = step;
        RequestFinishGuide(GuideGroup);
    }

    private void EndStep()
    {
        _step?.Stop();
        _stepEvents.End();
        curUiContainer?.ResetGuideTransform(CurConfig!.Component!);
        if (scrollRect.Exists()) scrollRect.Enabled = true;
        (_step, curUiContainer, scrollRect) = (null, null, null);
        if (GuideController.Exists()) GuideController.ResetGuide();
    }

    private IEnumerator<Wait> Play(GuideConfig? step)
    {
        string name = step?.UIName ?? "";
        bool isReady = ShownView(name) != null;
        void UiOpened(UIContainer opened) => isReady |= opened.GetType().Name == name;
        _stepEvents.Listen(EventID.COMMONUI_OPENED, UiOpened);

        // An advert, a payment or a lost connection lies above the guide, and is dealt with first.
        yield return Wait.Until(() => !GuideController.IsCovered);
        if (name != _missedView) yield return AtMost(Patience, () => ShownView(name) != null);
        yield return AtMost(RevealPatience, () => isReady || ShownView(name) == null);

        UIContainer? view = ShownView(name);
        _missedView = view == null ? name : null;
        if (view == null) LogUtil.Debug($"The guide passes step {CurGuideId}: its view \"{name}\" is not open");
        else foreach (Wait wait in WaitUiOpened(step!, view)) yield return wait;
        ContinueGuide();
    }

    /// <summary>Ends when the step is done, unless the overlay has gone on before.</summary>
    private IEnumerable<Wait> WaitUiOpened(GuideConfig step, UIContainer view) => step.Kind() switch
    {
        GuideStepKind.Dialog => Say(step),
        GuideStepKind.Path or GuideStepKind.Flag => PointAt(step, view),
        GuideStepKind.Operation => Operate(step),
        GuideStepKind.Signal => WaitForFeature(),
        _ => [],
    };

    private IEnumerable<Wait> Say(GuideConfig step)
    {
        int[] at = MathUtil.ParseToIntArray(step.TextPosition ?? "0_0", '_');
        GuideController.ShowDialogBox(step.Text ?? "", at[0], at[1]);
        EventDispatcher.TriggerEvent(EventID.COMMONUI_REPAIR);
        yield return Wait.Until(() => CurConfig != step);
    }

    private static IEnumerable<Wait> Operate(GuideConfig step)
    {
        yield return Wait.Seconds(GuideOperations.GuideOperation(step.Component!));
        EventDispatcher.TriggerEvent(EventID.COMMONUI_REPAIR);
    }

    private IEnumerable<Wait> WaitForFeature()
    {
        bool isDone = false;
        void ContinueCurGuide() => isDone = true;
        GuideController.ResetGuide();
        _stepEvents.Listen(EventID.GUIDE_CONTINUENEXT, ContinueCurGuide);
        EventDispatcher.TriggerEvent(EventID.COMMONUI_REPAIR);
        yield return Wait.Until(() => isDone);
    }

    private IEnumerable<Wait> PointAt(GuideConfig step, UIContainer view)
    {
        if (view.HasChosen(step.Component!)) yield break;
        yield return Wait.Seconds(LayoutSeconds);
        RectTransform? target = null;
        yield return AtMost(Patience, () => (target = FindTarget(step, view)) != null);
        if (target != null)
        {
            HoldInSight(target);
            yield return Wait.Seconds(SettleSeconds);
            yield return AtMost(Patience, () => CanBeShown(step, target));
        }
        if (target == null || !CanBeShown(step, target))
        {
            LogUtil.Debug($"The guide passes step {CurGuideId}: {step.Component} is out of reach");
            yield break;
        }

        GuideController.Guide(target, GuideType.Rect, HoleScale, HoleSeconds, step.PasueTime / 100f, step.Text);
        EventDispatcher.TriggerEvent(EventID.COMMONUI_REPAIR);
        yield return Wait.Until(() => !CanBeShown(step, target));
    }

    private static bool CanBeShown(GuideConfig step, RectTransform target) =>
        target.Exists() && target.GameObject.ActiveInHierarchy && (step.PasueTime > 0 || GuideController.CanReach(target));

    private RectTransform? FindTarget(GuideConfig step, UIContainer view)
    {
        if (view.transform is not { } root) return null;
        if (step.Kind() == GuideStepKind.Flag) curUiContainer = view;
        Transform? found = curUiContainer == null
            ? GuidePath.Find(root, step.Component!).FirstOrDefault(part => part.GameObject.ActiveInHierarchy)
            : view.GetGuideTransform(step.Component!);
        return found is RectTransform { GameObject.ActiveInHierarchy: true } target ? target : null;
    }

    private void HoldInSight(RectTransform target)
    {
        target.GameObject.GetComponentInParent<ScrollViewNevigation>()?.Nevigate(target);
        scrollRect = target.GameObject.GetComponentInParent<ScrollView>();
        scrollRect?.Enabled = false;
    }

    private static UIContainer? ShownView(string name) =>
        UIRoot.GetSingleUI(name) is { HasLoad: true, transform.GameObject.ActiveInHierarchy: true } view ? view : null;

    /// <summary>Time in which the waiting view lies above the guide does not count: a slow answer passes no step.</summary>
    private Wait AtMost(float seconds, Func<bool> isSo) =>
        Wait.Until(() => isSo() || (!GuideController.IsCovered && (seconds -= Time.DeltaTime) <= 0));
}
