using System.Numerics;
using Kestrune.Client;
using Kestrune.Engine;
using Kestrune.GameEvent;

namespace Kestrune.Desktop;

/// <summary>The self-check's walk through all entrances: those of the main screen, and those in the panels of its tabs.</summary>
/// <param name="expect">Plays until something is so, and says whether it came.</param>
internal sealed class EntranceCheck(Func<string, Func<bool>, bool> expect)
{
    /// <summary>Seconds between two taps; a window has come or gone by then.</summary>
    private const double Pace = 0.6;

    private const int WheelLines = 3;
    private const string TabName = "donwItems", GmFlag = "OpenGM";

    /// <summary>What the tabs' panels call their entrances.</summary>
    private static readonly string[] InnerNames = ["Items", "btnEnterGreen", "_entranceBtns"];

    private int _opened;
    private double _nextTap;

    private static IEnumerable<FlagButton> Buttons => UIRoot.Instance.GameObject.GetComponentsInChildren<FlagButton>();
    private static IEnumerable<FlagButton> Tabs => Buttons.Where(button => button.GameObject.Name == TabName);
    private static IEnumerable<FlagButton> Inner => Buttons.Where(button => InnerNames.Contains(button.GameObject.Name));

    public bool Run()
    {
        EventDispatcher.AddEventListener<UIContainer>(EventID.COMMONUI_OPENED, view =>
        {
            if (view is not (WaitingUIView or FlyTipsUIView)) _opened++;
        });
        if (!OpenAllGates()) return false;
        FlagButton[] side = [.. Buttons.Where(button => button.Flag.StartsWith("Open") && button.Flag != GmFlag)];
        return side.All(button => Visit(button.Flag, button)) && Tabs.ToArray().All(VisitTab);
    }

    /// <summary>As a tester does it.</summary>
    private bool OpenAllGates()
    {
        DebugGMUIView panel = UIRoot.ShowUI<DebugGMUIView>();
        FlagButton home = Buttons.First(button => button.Flag == GmFlag);
        return expect("the tester's panel ends the tutorial", () => Press("RemoveGuideBtn") && GuideMgr.Ins.CompleteGuide.Count > 1)
            && expect("and opens all gates", OpensAllGates);

        bool OpensAllGates() => DebugGMUIView.UnlockALLModule ? Http.Pending == 0 && Uncover(home) : !Press("UnlockModule");

        bool Press(string name)
        {
            if (panel.transform?.Find(name) is RectTransform button) Tap(button);
            return true;
        }
    }

    private bool VisitTab(FlagButton tab)
    {
        if (!Open(tab.Flag, tab, () => Inner.Any())) return false;
        // From the last: the first page of a menu is open already.
        return Inner.Reverse().ToArray().Index().All(inner => Visit($"{tab.Flag} {inner.Index + 1}", inner.Item));
    }

    private bool Visit(string name, FlagButton entrance) => Open(name, entrance, () => false);

    /// <param name="hasPanel">A panel of the main screen is no view of its own.</param>
    private bool Open(string name, FlagButton entrance, Func<bool> hasPanel)
    {
        int? before = null;
        return expect($"{name} opens", () =>
        {
            if (!IsRested) return false;
            if (before != null && (_opened > before || hasPanel())) return true;
            if (before != null || !Uncover(entrance)) return false;
            before = _opened;
            Tap(entrance);
            return false;
        });
    }

    /// <summary>One step towards it; true when nothing covers it. The sign-in has no way out but its reward.</summary>
    private bool Uncover(FlagButton button)
    {
        if (!IsRested) return false;
        // Just uncovered, it is not seen yet.
        if (IsInReach(button)) return !PointerInput.Swallows(button.Rect.CanvasArea.Center);
        if (UIRoot.GetSingleUI<WeekSignUIView>()?.transform?.Find("rewardBtn") is RectTransform reward) Tap(reward);
        else if (button.GameObject.GetComponentInParent<ScrollView>() is { } list) ScrollTowards(button, list.Rect.CanvasArea.Center);
        else if (button.Flag.StartsWith("Open") && Tabs.FirstOrDefault(IsChosen) is { } tab && IsInReach(tab)) Tap(tab);
        // Of a tap and an Escape in one frame only the Escape would count.
        if (!IsRested) return false;
        Keyboard.Press(Key.Escape);
        _nextTap = Time.UnscaledNow + Pace;
        return false;
    }

    private static void ScrollTowards(FlagButton button, Vector2 from) =>
        PointerInput.Scroll(from, MathF.Sign(button.Rect.CanvasArea.Center.Y - from.Y) * WheelLines);

    private bool IsRested => Time.UnscaledNow >= _nextTap;

    private void Tap(Component part)
    {
        if (!IsRested) return;
        _nextTap = Time.UnscaledNow + Pace;
        PointerInput.Press(part.Rect.CanvasArea.Center);
        PointerInput.Release(part.Rect.CanvasArea.Center);
    }

    private static bool IsChosen(FlagButton tab) => tab.Transform.GetChild(1).GameObject.ActiveSelf;

    private static bool IsInReach(FlagButton button) =>
        PointerInput.HitTest(button.Rect.CanvasArea.Center)?.GetComponentInParent<FlagButton>() == button;
}
