namespace Kestrune.Engine;

/// <summary>
/// Finds room on a square page for pictures that stay: each comes to rest on those before it, where the ground is lowest. On
/// shelves, letters and icons of all sizes would leave twice as much of a page free.
/// </summary>
internal sealed class Skyline(int size)
{
    /// <summary>Where the ground changes its height, from the left.</summary>
    private readonly List<(int X, int Top)> _steps = [(0, 0)];

    /// <summary>The share of the page that has been given away.</summary>
    public float Taken { get; private set; }

    public bool TryPlace(int width, int height, out int x, out int y)
    {
        int best = -1;
        (x, y) = (0, size);
        for (int i = 0; i < _steps.Count && _steps[i].X + width <= size; i++)
            if (GroundFrom(i, width) is var ground && ground < y) (best, y) = (i, ground);
        if (best < 0 || y + height > size) return false;

        x = _steps[best].X;
        Build(best, x + width, y + height);
        Taken += (float)width * height / size / size;
        return true;
    }

    /// <summary>The highest that lies under a picture which begins at this step.</summary>
    private int GroundFrom(int step, int width)
    {
        int end = _steps[step].X + width, ground = 0;
        for (; step < _steps.Count && _steps[step].X < end; step++) ground = Math.Max(ground, _steps[step].Top);
        return ground;
    }

    private void Build(int first, int end, int top)
    {
        int next = first;
        while (next < _steps.Count && _steps[next].X < end) next++;
        // What the picture covers only in part goes on behind it.
        bool isCut = end < size && (next == _steps.Count || _steps[next].X > end);
        int behind = _steps[next - 1].Top;
        int x = _steps[first].X;
        _steps.RemoveRange(first, next - first);
        _steps.Insert(first, (x, top));
        if (isCut) _steps.Insert(first + 1, (end, behind));
    }
}
