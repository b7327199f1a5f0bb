using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>The numbers that rise from whoever is hurt. Old ones wait, with their objects, for the next blow.</summary>
public static class FlyHPManager
{
    private static readonly Stack<FlyHPItem> flyHPItemCache = new();
    private static readonly SlotPool<FlyHPItem> _items = new(static item =>
    {
        item.Deactive();
        flyHPItemCache.Push(item);
    });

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
        if (!flyHPItemCache.TryPop(out FlyHPItem? item)) item = new FlyHPItem();
        _items.Put(_items.TakeId(), item);
        item.Show(startPos, damage, isCrit, isOurs);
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
