using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>The numbers that rise from whoever is hurt. Old ones wait, with their objects, for the next blow.</summary>
public static class FlyHPManager
{
    /// <summary>Neighbours begin a little more than their size apart, since they drift and pop.</summary>
    private const float PlaceGap = 1.25f;

    /// <summary>More numbers than these, as from six skills on a crowd, would be a wall before the fight that nobody reads.</summary>
    private const int MostAtOnce = 10;

    private static readonly Stack<FlyHPItem> flyHPItemCache = new();
    private static readonly SlotPool<FlyHPItem> _items = new(static item =>
    {
        item.Deactive();
        flyHPItemCache.Push(item);
    });

    /// <summary>Where a number may begin, in its own widths and heights from the victim's top; the nearest place first.</summary>
    private static readonly Vector2[] _places =
    [
        new(0, 0), new(1, 0), new(-1, 0), new(0.5f, 1.3f), new(-0.5f, 1.3f), new(0, 2.6f), new(1.5f, 1.3f), new(-1.5f, 1.3f),
        new(1, 2.6f), new(-1, 2.6f), new(2, 0), new(-2, 0),
    ];

    /// <summary>Those that a new number has to keep clear of.</summary>
    private static readonly List<FlyHPItem> _readable = [];

    public static Transform? flyHPItemRoot;

    /// <summary>The objects of former numbers went with the scene they stood in.</summary>
    public static void Initialize()
    {
        _items.Clear();
        flyHPItemCache.Clear();
    }

    /// <summary>A number over the head of whoever was hurt.</summary>
    public static void ShowFlyHP(Combat victim, BigInteger damage, bool isCrit) =>
        ShowFlyHP(victim.GetGoPosition() + new Vector3(0, victim.Top.Y, 0), damage, isCrit, victim is not EnemyEntity);

    public static void ShowFlyHP(Vector3 startPos, BigInteger damage, bool isCrit, bool isOurs = false)
    {
        FindReadable();
        if (_readable.Count >= MostAtOnce) return;
        if (!flyHPItemCache.TryPop(out FlyHPItem? item)) item = new FlyHPItem();
        item.Show(MakeWay(item.Prepare(new Vector2(startPos.X, startPos.Y), damage, isCrit, isOurs)));
        _items.Put(_items.GenerateId(), item);
    }

    private static void FindReadable()
    {
        _readable.Clear();
        for (int i = 0; i < _items.Top; i++)
            if (_items[i] is { Age: < FlyHPPath.Faded } item) _readable.Add(item);
    }

    /// <summary>The nearest way that meets no other number. Where there is none, the oldest make room.</summary>
    private static FlyHPPath MakeWay(FlyHPPath wish)
    {
        wish = KeepInSight(wish);
        (FlyHPPath best, float bestAge) = (wish, -1);
        foreach (Vector2 place in _places)
        {
            FlyHPPath path = KeepInSight(wish with { Start = wish.Start + place * wish.Size * PlaceGap });
            float age = YoungestInTheWay(path, bestAge);
            if (age == float.MaxValue) return path;
            if (age > bestAge) (best, bestAge) = (path, age);
        }
        foreach (FlyHPItem other in _readable)
            if (best.Meets(other.Path, other.Age)) other.Deactive();
        return best;
    }

    /// <summary>Moves a way down from behind the stage's name, and aside from behind the entrances.</summary>
    private static FlyHPPath KeepInSight(FlyHPPath path)
    {
        Box reach = path.Reach;
        float down = MathF.Max(0, reach.Top - CameraEntity.Ceiling);
        float aside = GameRules.Camera?.Entrances is { } entrances && reach.Overlaps(entrances) ? reach.Right - entrances.X : 0;
        return path with { Start = path.Start - new Vector2(aside, down) };
    }

    /// <param name="toBeat">Once one this young is found, the way has lost and the search ends.</param>
    private static float YoungestInTheWay(in FlyHPPath path, float toBeat)
    {
        float age = float.MaxValue;
        for (int i = 0; i < _readable.Count && age > toBeat; i++)
            if (_readable[i] is var other && other.Age < age && path.Meets(other.Path, other.Age)) age = other.Age;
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

    public static void ClearFlyHP() => _items.Clear();
}
