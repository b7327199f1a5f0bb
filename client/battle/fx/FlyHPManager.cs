using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>The numbers that rise from whoever is hurt. Old ones wait, with their objects, for the next blow.</summary>
public static class FlyHPManager
{
    /// <summary>Neighbours begin a little more than their size apart, since they drift and pop.</summary>
    private const float PlaceGap = 1.25f;

    /// <summary>More numbers than these, as from six skills on a crowd, would be a wall before the fight that nobody reads.</summary>
    private const int MostAtOnce = 10;

    /// <summary>A swarm's bites must leave room for the party's own blows.</summary>
    private const int MostWounds = 3;

    /// <summary>So long a number is seen at least before a newer one takes its place, as with effects: less is a mere flicker.</summary>
    private const float ShortestShow = 0.25f;

    /// <summary>A number may touch a hat.</summary>
    private const float Overlap = 0.06f;

    /// <summary>For a place on a face, instead of the age of the number in the way: even a newborn number would rather go.</summary>
    private const float OnFace = -0.5f;

    private static readonly Stack<FlyHPItem> flyHPItemCache = new();
    private static readonly SlotPool<FlyHPItem> _items = new(static item =>
    {
        item.Deactive();
        flyHPItemCache.Push(item);
    });

    /// <summary>Where a number may begin, in its own widths and heights from the victim's top; the nearest place first.</summary>
    /// <remarks>
    /// They fan out away from the party, each row a little askew, so that neighbours don't read as one long number. Over a giant
    /// there is no room: his go to both sides of his head, and down there.
    /// </remarks>
    private static readonly Vector2[] _places =
    [
        new(0, 0), new(1, 0.4f), new(0.3f, 1.7f), new(-0.7f, 2.1f), new(2, 0), new(1.3f, 2.1f), new(0, 3), new(1, 3.4f),
        new(2.3f, 1.3f), new(-1, 3.4f), new(-1.6f, 0), new(1.7f, -3), new(-1.4f, -1.6f), new(1.6f, -4.4f), new(-1.7f, -3),
        new(1.8f, -5.8f), new(3, 0.4f),
    ];

    /// <summary>Those that a new number has to keep clear of.</summary>
    private static readonly List<FlyHPItem> _readable = [];

    /// <summary>How long the next number will be seen, as far as one can tell: in a hail no longer than the last that gave way.</summary>
    private static float _stay;

    public static Transform? flyHPItemRoot;

    private static Vector2 Origin => new(GameRules.Camera?.GetPosition().X ?? 0, 0);

    /// <summary>The objects of former numbers went with the scene they stood in.</summary>
    public static void Initialize()
    {
        _items.Clear();
        flyHPItemCache.Clear();
    }

    /// <summary>A number over the head of whoever was hurt.</summary>
    public static void ShowFlyHP(Combat victim, BigInteger damage, bool isCrit) => ShowFlyHP(
        victim.GetGoPosition() + new Vector3(0, victim.Top.Y, 0), damage, isCrit, victim is not EnemyEntity, victim.hpBarComp?.Cover);

    /// <param name="bar">The number does not come to rest behind this.</param>
    public static void ShowFlyHP(Vector3 startPos, BigInteger damage, bool isCrit, bool isOurs = false, Box? bar = null)
    {
        if (!FindRoom(isOurs)) return;
        if (!flyHPItemCache.TryPop(out FlyHPItem? item)) item = new FlyHPItem();
        item.Show(MakeWay(item.Prepare(new Vector2(startPos.X, startPos.Y) - Origin, damage, isCrit, isOurs), bar));
        _items.Put(_items.GenerateId(), item);
    }

    /// <summary>Where there are enough numbers, the oldest gives way to the new one.</summary>
    private static bool FindRoom(bool isOurs)
    {
        _readable.Clear();
        int wounds = 0;
        FlyHPItem? oldest = null, oldestWound = null;
        for (int i = 0; i < _items.Top; i++)
        {
            if (_items[i] is not { Age: < FlyHPPath.Faded } item) continue;
            _readable.Add(item);
            if (oldest == null || item.Age > oldest.Age) oldest = item;
            if (!item.IsOurs) continue;
            wounds++;
            if (oldestWound == null || item.Age > oldestWound.Age) oldestWound = item;
        }
        FlyHPItem? leaving = isOurs && wounds >= MostWounds ? oldestWound : _readable.Count >= MostAtOnce ? oldest : null;
        _stay = leaving?.Age ?? FlyHPPath.Faded;
        if (leaving == null) return true;
        if (leaving.Age < ShortestShow) return false;
        leaving.Deactive();
        return _readable.Remove(leaving);
    }

    /// <summary>The nearest way that meets no other number and no face. Where there is none, the oldest numbers make room.</summary>
    private static FlyHPPath MakeWay(FlyHPPath wish, Box? bar)
    {
        (FlyHPPath best, float bestAge) = (wish, -1);
        foreach (Vector2 place in _places)
        {
            FlyHPPath path = KeepInSight(AboveHeads(wish with { Start = wish.Start + place * wish.Size * PlaceGap }), bar);
            float age = MissingAboveHeads(path) > Overlap ? OnFace : YoungestInTheWay(path, bestAge);
            if (age == float.MaxValue) return path;
            if (age > bestAge) (best, bestAge) = (path, age);
        }
        foreach (FlyHPItem other in _readable)
            if (best.Meets(other.Path, other.Age, _stay)) other.Deactive();
        return best;
    }

    private static FlyHPPath AboveHeads(FlyHPPath path) =>
        path with { Start = path.Start + new Vector2(0, MathF.Max(0, MissingAboveHeads(path))) };

    /// <summary>How much higher a number would have to come to rest to cover nobody's face.</summary>
    private static float MissingAboveHeads(in FlyHPPath path)
    {
        Box rest = path.Rest;
        return Skyline.Over(rest.X + Origin.X, rest.Right + Origin.X) - rest.Y;
    }

    /// <summary>Moves a way down from behind the stage's name and a boss's bar, and in from the edge and the entrances.</summary>
    private static FlyHPPath KeepInSight(FlyHPPath path, Box? bar)
    {
        Box reach = path.Reach;
        reach = reach with { X = reach.X + Origin.X };
        float down = MathF.Max(0, reach.Top - CameraEntity.Ceiling), aside = 0;
        if (GameRules.Camera is { } camera)
        {
            aside = MathF.Max(0, reach.Right - camera.RightEdge);
            if ((reach with { X = reach.X - aside, Y = reach.Y - down }).Overlaps(camera.Entrances)) aside = reach.Right - camera.Entrances.X;
        }
        // It is read in the upper half of its way, where it slows down.
        var rest = new Box(reach.X - aside, reach.Center.Y - down, reach.Width, reach.Height / 2);
        if (bar is { } cover && rest.Overlaps(cover)) down += rest.Top - cover.Y;
        return path with { Start = path.Start - new Vector2(aside, down) };
    }

    /// <param name="toBeat">Once one this young is found, the way has lost and the search ends.</param>
    private static float YoungestInTheWay(in FlyHPPath path, float toBeat)
    {
        float age = float.MaxValue;
        for (int i = 0; i < _readable.Count && age > toBeat; i++)
            if (_readable[i] is var other && other.Age < age && path.Meets(other.Path, other.Age, _stay)) age = other.Age;
        return age;
    }

    public static void Visualize()
    {
        for (int i = 0; i < _items.Top; i++)
        {
            if (_items[i] is not { } item) continue;
            item.Visualize();
            if (!item.IsFlying) _items.End(i, item);
        }
        _items.Sweep();
    }

    /// <summary>Numbers keep their place in the picture, or a party that walks on would walk right through them.</summary>
    public static void FollowCamera()
    {
        if (flyHPItemRoot.Exists()) flyHPItemRoot.LocalPosition = new Vector3(Origin, 0);
    }

    public static void ClearFlyHP() => _items.Clear();
}
