using System.Numerics;

namespace Kestrune.Tests.Whole;

/// <summary>
/// Nothing takes a tap that came before anybody could see it, and whatever has been in sight for 0.3 seconds takes the next one,
/// however many came before. Here somebody taps on at one spot all the time, and each scene holds both ends.
/// </summary>
public class SeenButtonTests : WholeGameTest
{
    /// <summary>Nobody sees and taps in less.</summary>
    private const float Glance = 0.18f;

    private const float InSight = 0.3f;

    private readonly List<string> _faults = [];
    private int _heard;

    /// <summary>Seconds between two taps, and those of a frame.</summary>
    public static TheoryData<float, float> Paces => new()
    {
        { 0.1f, 0.02f }, { 0.15f, 0.02f }, { 0.2f, 0.02f }, { 0.25f, 0.02f }, { 0.3f, 0.02f }, { 0.4f, 0.02f },
        { 0.15f, 0.1f }, { 0.25f, 0.1f },
    };

    [Theory]
    [MemberData(nameof(Paces))]
    public void In_a_window_that_comes(float pause, float frame)
    {
        EnterGame(Sample.Week);
        Driver.CurtainSeconds = 0.05f;
        foreach (string way in Entrances.All)
        {
            string[] steps = way.Split(' ');
            string before = string.Join(' ', steps[..^1]);
            Enter(before);
            HashSet<string> known = [.. Buttons().Select(button => button.Name)];
            Enter(way);
            foreach ((string button, Vector2 at) in Buttons().Where(button => !known.Contains(button.Name)).Take(2).ToList())
            {
                Enter(before);
                if (!Sees(steps[^1])) continue;
                Tap(Sight.Find(steps[^1]).Rect);
                TapOn(button, at, pause, frame, way, isInSight: () =>
                    NameAt(at) == button && PointerInput.HitTest(at)?.GetComponentInParent<Curtain>() is not { IsClosed: true });
            }
        }
        AssertAllAnswered(atLeast: 40);
    }

    [Theory]
    [MemberData(nameof(Paces))]
    public void Behind_a_window_that_goes(float pause, float frame)
    {
        EnterGame(Sample.Week);
        HoldFight();
        Vector2 at = Sight.Find("MainUIView/attackItem").Rect.CanvasArea.Center;
        string card = NameAt(at);

        // At once, as when an answer or another button closes it. These hide nothing, or grow pale first.
        Type[] others = [typeof(WaitingUIView), typeof(ItemTipsUIView), typeof(LoadingFadeUIView), typeof(MainUIView)];
        foreach (Type type in Kestrune.Driver.Views.All.Except(others))
        {
            UIContainer view = Driver.Open(type);
            PointerInput.Move(default);
            Play(0.5f);
            if (NameAt(at) == card || view.transform == null) continue;
            view.Close(true);
            TapOn(card, at, pause, frame, type.Name, isInSight: () => true);
            if (!Monkey.IsHome) GoHome();
        }
        // By his own hand. A page closes with a tap on its tab.
        foreach (string entrance in Entrances.All.Where(way => !way.Contains(' ')))
        {
            Enter(entrance);
            GameObject cover = PointerInput.HitTest(at)!;
            if (entrance.StartsWith("Open")) Keyboard.Press(Key.Escape);
            else Tap(Sight.Find($"{nameof(MainUIView)}/{entrance}").Rect);
            TapOn(card, at, pause, frame, entrance, isInSight: () =>
                !(cover.Exists() && cover.ActiveInHierarchy && cover.Rect.CanvasArea.Contains(at)));
        }
        AssertAllAnswered(atLeast: 50);
    }

    private void AssertAllAnswered(int atLeast)
    {
        Assert.True(_faults.Count == 0, string.Join('\n', _faults));
        Assert.True(_heard >= atLeast, $"only {_heard} buttons were tried");
    }

    private static IEnumerable<(string Name, Vector2 At)> Buttons() =>
        from part in Sight.Tappable()
        let at = part.Rect.CanvasArea.Center
        where PointerInput.TargetAt(at) == part
        select (Sight.Describe(part), at);

    private static string NameAt(Vector2 point) => PointerInput.TargetAt(point) is { } button ? Sight.Describe(button) : "";

    /// <summary>Until he is heard. If that is by another button, as in a page that still hops, his next taps are for that one.</summary>
    private void TapOn(string button, Vector2 at, float pause, float frame, string where, Func<bool> isInSight)
    {
        string heardBy = "";
        float now = 0, tapped = 0, seen = 0;
        PointerInput.Pressing += Hear;
        while (heardBy == "" && now < 3)
        {
            now += frame;
            PointerInput.Release(at);
            if (tapped + pause <= now) PointerInput.Press(at, ago: now - (tapped += pause));
            Driver.Frame(frame);
            seen = isInSight() ? seen + frame : 0;
        }
        PointerInput.Pressing -= Hear;
        // The next scene wants to find all as it was.
        PointerInput.Cancel();

        if (heardBy == "") _faults.Add($"{where}: {button} never hears him");
        if (heardBy != button) return;
        _heard++;
        if (tapped < Driver.CurtainSeconds + Glance) _faults.Add($"{where}: {button} hears him after {tapped:F2} s");
        if (seen > InSight + pause + 2 * frame) _faults.Add($"{where}: {button} has been there for {seen:F2} s when it hears him");

        void Hear(PointerEvent _) => heardBy = NameAt(at);
    }
}
