using System.Diagnostics;
using System.Numerics;

namespace Kestrune.Tests.Whole;

/// <summary>
/// Somebody in a hurry, who means no more than to open windows and to leave them. He taps too early, too often and where
/// something was before, and frames are slow at times. None of it may cost him anything. HASTE_SECONDS=600 tries longer.
/// </summary>
public class HasteTests : WholeGameTest
{
    private static readonly TimeSpan Budget =
        TimeSpan.FromSeconds(int.Parse(Environment.GetEnvironmentVariable("HASTE_SECONDS") ?? "20"));

    /// <summary>What he has seen for so long he may mean.</summary>
    private const double GlanceSeconds = 0.12;

    /// <summary>Where something can be tapped in each window, from the time when he looked at it at leisure.</summary>
    private readonly Dictionary<string, Spot[]> _spots = [];

    private readonly Random _chance = new(Environment.GetEnvironmentVariable("HASTE_SEED") is { } seed ? int.Parse(seed) : 1);
    private readonly List<string> _deeds = [];
    private readonly Queue<(double Time, Vector2 At)> _planned = [];
    private double _now;
    private double? _seenAt;
    private Spot? _awaited;
    private int _day;

    private sealed record Spot(string Part, Vector2 At);

    [Theory]
    [InlineData(Sample.Week)]
    [InlineData(Sample.Top)]
    public void Who_looks_around_in_a_hurry_pays_for_nothing(Sample sample)
    {
        EnterGame(sample);
        OnServer(player =>
        {
            // Adverts pay at once. The attributes below the field are always in sight, and he may well mean them.
            player.Give(ItemId.AdvertFreeCard, 1);
            player.Profile.Coins = 0;
        });
        Restart();

        var clock = Stopwatch.StartNew();
        string[] ways = [.. Entrances.All];
        for (int round = 0; clock.Elapsed < Budget; round++)
        {
            if (round % ways.Length == 0) _chance.Shuffle(ways);
            LookAround(ways[round % ways.Length]);
        }
    }

    private void LookAround(string way)
    {
        Driver.CurtainSeconds = 0;
        // A new day puts other buttons there, as a free start in place of one for diamonds.
        int today = Driver.Read(player => player.Clock.Today);
        if (today != _day) _spots.Clear();
        _day = today;
        if (!_spots.ContainsKey(way))
        {
            Enter(way);
            _spots[way] = [.. Sight.Tappable().Select(part => new Spot(Sight.Describe(part), Reach.Of(part).Point))];
        }
        string[] steps = way.Split(' ');
        Enter(string.Join(' ', steps[..^1]));
        if (!Sees(steps[^1])) return;

        Driver.CurtainSeconds = Pick([0, 0.05f, 0.2f]);
        Pays(way, nothing: () => ComeIn(steps[^1], _spots[way]));
        Enter(way);
        Pays(way, nothing: () => GoOut(_spots[way]));
    }

    /// <summary>He taps the entrance once or more, and then where he knows something in the window that is to come.</summary>
    private void ComeIn(string entrance, Spot[] spots)
    {
        Vector2 at = Reach.Of(Sight.Find(entrance)).Point;
        (_awaited, _seenAt) = (Pick(spots), null);
        int clicks = Pick([1, 1, 2, 5]);
        double time = _now;
        for (int click = 0; click < clicks; click++) Click(entrance, at, time += Between(0.06f, 0.3f));
        PlayTo(time);
        if (clicks > 2) return;

        // The hand must get there.
        Frame();
        PlayTo(_now + Between(0.1f, 0.5f));
        if (_now - _seenAt > GlanceSeconds) return;
        Click($"where {_awaited.Part} will be", _awaited.At, _now);
        Frame();
    }

    /// <summary>He is about to leave, and taps on while the window goes.</summary>
    private void GoOut(Spot[] spots)
    {
        // The pages of the menu have no way out but their tab.
        if (Sight.Roots().FirstOrDefault(root => root.GetComponentInChildren<CloseControl>() != null) is not { } window) return;
        _deeds.Add($"presses Escape at {_now:F2}");
        Keyboard.Press(Key.Escape);
        for (int taps = 0; taps < 3; taps++)
        {
            // The first may come within the same slow frame.
            PlayTo(_now + Between(-0.05f, 0.12f));
            if (!window.Exists() || !window.ActiveInHierarchy) return;
            Spot spot = Pick(spots);
            Click(spot.Part, spot.At, _now);
            Frame();
        }
    }

    /// <summary>It may still be moving.</summary>
    private static bool IsInSight(Spot spot) => Sight.Roots().SelectMany(Sight.Below).Any(part =>
        Sight.Describe(part) == spot.Part && part.GetComponentInParent<Curtain>() is not { IsClosed: true });

    private void Pays(string way, Action nothing)
    {
        Driver.AwaitAnswers();
        _deeds.Clear();
        Dictionary<string, long> before = Purse();
        nothing();
        Driver.Settle();
        Driver.CurtainSeconds = 0;
        Play(0.6f);
        Dictionary<string, long> after = Purse();
        string paid = string.Join(", ", before.Where(it => after.GetValueOrDefault(it.Key) < it.Value)
            .Select(it => $"{it.Value - after.GetValueOrDefault(it.Key)} of {it.Key}"));
        Assert.True(paid == "", $"{way}: he paid {paid} when he {string.Join(", ", _deeds)}");
    }

    private Dictionary<string, long> Purse() => Driver.Read(player => player.Get<Bag>().Items
        .Select(item => ($"item {item.Key}", item.Value))
        .Concat(player.Get<Adverts>().ById.Select(advert => ($"advert {advert.Key}", -(long)advert.Value.Spent)))
        .Append(("diamonds", player.Profile.Diamonds))
        .Append(("league tickets", player.Get<League>().Tickets))
        .ToDictionary(it => it.Item1, it => it.Item2));

    // ---- His hands

    /// <summary>He does so at that time, whatever the frames are doing.</summary>
    private void Click(string what, Vector2 at, double time)
    {
        _deeds.Add($"taps {what} at {time:F2}");
        _planned.Enqueue((time, at));
    }

    private void PlayTo(double time)
    {
        while (_now < time) Frame();
    }

    private void Frame()
    {
        float seconds = _chance.Next(12) == 0 ? Between(0.05f, 0.3f) : 0.02f;
        _now += seconds;
        while (_planned.TryPeek(out var click) && click.Time <= _now)
        {
            float ago = (float)(_now - _planned.Dequeue().Time);
            PointerInput.Press(click.At, ago: ago);
            PointerInput.Release(click.At, ago: ago);
        }
        Driver.Frame(seconds);
        if (_awaited != null && _seenAt == null && IsInSight(_awaited)) _seenAt = _now;
    }

    private float Between(float least, float most) => least + _chance.NextSingle() * (most - least);

    private T Pick<T>(T[] choices) => choices[_chance.Next(choices.Length)];
}
