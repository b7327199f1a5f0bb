using System.Numerics;

namespace Kestrune.Tests.Whole;

/// <summary>
/// A window that shows a result goes for who taps on, no sooner than he can have read it and before the game seems dead. For who
/// tapped twice it stays.
/// </summary>
public class ResultTests : WholeGameTest
{
    private const float MovementSeconds = 0.32f;

    /// <summary>They come in stages: his first tap that counts brings the rest, and the next one that counts sends them away.</summary>
    private static readonly Type[] _staged = [typeof(SuppliesRewardTipsUIView), typeof(HeroEffectUIView), typeof(HeroEffectStarupUIView)];

    private static readonly Vector2 _beside = new(-356, 100);

    /// <summary>The tap on it brings the result.</summary>
    private sealed class Bringer : Component, IPointerClick
    {
        public Action Bring = null!;

        public void OnPointerClick(PointerEvent e)
        {
            GameObject.SetActive(false);
            Bring();
        }
    }

    private static IEnumerable<Type> Results =>
        from view in Kestrune.Driver.Views.All
        let template = Templates.Find(Kestrune.Driver.Views.New(view).GetResKey())
        where template?.Root.Components.Any(it => it.Component == typeof(ShowsResult)) == true
        select view;

    /// <summary>Seconds between two taps, and those of a frame.</summary>
    [Theory]
    [InlineData(0.1f, 0.02f)]
    [InlineData(0.2f, 0.005f)]
    [InlineData(0.3f, 0.02f)]
    [InlineData(0.45f, 0.02f)]
    [InlineData(0.15f, 0.1f)]
    [InlineData(0.35f, 0.1f)]
    public void It_goes_for_who_taps_on(float pause, float frame)
    {
        EnterGame(Sample.Week);
        HoldFight();
        List<string> faults = [];
        foreach (Type type in Results)
        {
            foreach (Vector2 at in (Vector2[])[_beside, PlaceOfItsButton(type)])
            {
                (float soonest, float latest) = LimitsOf(type);
                float gone = TapOn(type, at, taps: 20, pause, frame);
                if (gone < soonest || gone > latest + MovementSeconds + frame) faults.Add($"{type.Name} goes after {gone:F2} s at {at}");
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.3f)]
    [InlineData(0.5f)]
    public void It_stays_for_who_tapped_twice(float pause)
    {
        EnterGame(Sample.Week);
        HoldFight();
        Assert.InRange(Results.Count(), 20, 40);
        foreach (Type type in Results)
            Assert.True(TapOn(type, PlaceOfItsButton(type), taps: 2, pause, frame: 0.02f) > 3, $"{type.Name} has gone");
    }

    /// <summary>The fight that begins there is no result.</summary>
    [Fact]
    public void Its_other_buttons_hear_him_no_sooner_than_elsewhere()
    {
        EnterGame(Sample.Week);
        HoldFight();
        UIContainer view = Bring();
        Play(0.5f);
        Vector2 at = Sight.Find("btnGo").Rect.CanvasArea.Center;
        view.Close(true);
        Assert.InRange(TapOn(Bring, at, taps: 20, pause: 0.3f, frame: 0.02f), 2, 2.4f);

        static UIContainer Bring() => UIRoot.ShowUI<HeroEventRewardUIView>(AttrRewardInfo.Samples, GainsOccasion.BeforeFight);
    }

    private static (float, float) LimitsOf(Type type) =>
        _staged.Contains(type) ? (1.2f, 2)
        // It can't be closed before the last of its seven entries, which come more slowly in slow frames.
        : type == typeof(SkillLevelUpTipsUIView) ? (0.9f, 2)
        : (0.6f, 1);

    private Vector2 PlaceOfItsButton(Type type)
    {
        UIContainer view = Driver.Open(type);
        Play(4.5f);
        Vector2 at = view.transform!.GameObject.GetComponentsInChildren<CloseControl>().Last().Rect.CanvasArea.Center;
        GoHome();
        return at;
    }

    private float TapOn(Type type, Vector2 at, int taps, float pause, float frame) =>
        TapOn(() => Kestrune.Driver.Views.Shower(type)(Kestrune.Driver.Views.New(type).SampleArgs), at, taps, pause, frame);

    /// <summary>Seconds from the tap that brings it until it has gone.</summary>
    private float TapOn(Func<UIContainer> bring, Vector2 at, int taps, float pause, float frame)
    {
        UIContainer? view = null;
        GameObject button = GameObject.NewRect("bringer", UIRoot.GetLayer(UILayer.Top));
        button.Rect.AnchoredPosition = at;
        button.AddComponent<HitArea>();
        button.AddComponent<Bringer>().Bring = () => view = bring();
        SeeIt();

        float now = 0;
        int tapped = 0;
        while (now < 3.2f && view is null or { HasLoad: false } or { transform: not null })
        {
            now += frame;
            for (; tapped < taps && tapped * pause <= now; tapped++)
            {
                PointerInput.Press(at, ago: now - tapped * pause);
                PointerInput.Release(at, ago: now - tapped * pause);
            }
            Driver.Frame(frame);
        }
        GameObject.Destroy(button);
        GoHome();
        return now;
    }
}
