using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Everything that shows in the world, drawn from back to front through the active camera.</summary>
public static class World
{
    private static readonly List<WorldRenderer> _all = [];
    private static readonly Comparison<WorldRenderer> _byDepth = static (a, b) => a.SortKey.CompareTo(b.SortKey);
    private static int _leftSinceSweep;

    internal static void Add(WorldRenderer renderer)
    {
        if (!renderer.IsListed) _all.Add(renderer);
        renderer.IsListed = renderer.IsShown = true;
    }

    /// <summary>Only marks it: in a full fight hundreds leave in one frame, and each would search the whole list.</summary>
    internal static void Remove(WorldRenderer renderer)
    {
        renderer.IsShown = false;
        // Without a window no drawing comes to sweep.
        if (++_leftSinceSweep > _all.Count / 2) Sweep();
    }

    private static void Sweep()
    {
        _leftSinceSweep = 0;
        foreach (WorldRenderer it in _all) it.IsListed = it.IsShown;
        _all.RemoveAll(static it => !it.IsListed);
    }

    internal static void Draw(DrawList list)
    {
        if (Camera.Main is not { IsActiveAndEnabled: true } camera) return;
        if (_leftSinceSweep > 0) Sweep();
        for (int i = 0; i < _all.Count; i++) _all[i].SortKey = SortKeyOf(_all[i], i);
        _all.Sort(_byDepth);
        List<WorldRenderer>? failed = null;
        for (int i = 0; i < _all.Count; i++)
        {
            WorldRenderer it = _all[i];
            if (!camera.TryProject(it.Transform, out Matrix3x2 toCanvas)) continue;
            try { it.Draw(list, camera, toCanvas); }
            catch (Exception e)
            {
                Log.Error(e);
                (failed ??= []).Add(it);
            }
        }
        // They would fail in every frame from now on. Switching one off takes it out of the list that was just walked.
        failed?.ForEach(it => it.Enabled = false);
    }

    /// <summary>Layer, order, then far before near, packed into one number; what is level keeps the order in which it came.</summary>
    private static long SortKeyOf(WorldRenderer it, int index)
    {
        const int indexBits = 16, depthBits = 24, orderBits = 12, layerBits = 8;
        const int stepsPerUnit = 1000, farthest = (1 << (depthBits - 2)) - 1;
        long z = (long)Math.Clamp(it.Transform.Position.Z * stepsPerUnit, -farthest, farthest);

        long key = Unsigned(it.Layer, layerBits);
        key = key << orderBits | Unsigned(it.Order, orderBits);
        key = key << depthBits | Unsigned(-z, depthBits);
        return key << indexBits | (ushort)index;

        static long Unsigned(long value, int bits) => value + (1L << (bits - 1));
    }
}
