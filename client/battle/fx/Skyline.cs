namespace Kestrune.GamePlay;

/// <summary>How high the fighters reach, column by column, so that numbers come to rest above their faces. Looked at once a frame.</summary>
internal static class Skyline
{
    private const float ColumnWidth = 0.15f, Sky = 0.6f;

    private static readonly float[] _heights = new float[40];
    private static long _frame = -1;
    private static float _left;

    /// <summary>The highest head between two places along the path.</summary>
    public static float Over(float left, float right)
    {
        if (_frame != Time.FrameCount) Look();
        float height = 0;
        for (int i = ColumnAt(left); i <= ColumnAt(right); i++) height = MathF.Max(height, _heights[i]);
        return height;
    }

    private static void Look()
    {
        _frame = Time.FrameCount;
        _left = (GameRules.Camera?.GetPosition().X ?? 0) - _heights.Length / 2 * ColumnWidth;
        Array.Clear(_heights);
        for (int i = 0; i < UnitManager.Top; i++)
            if (UnitManager.GetUnit(i) is { } unit && (unit.IsAlive() || unit is SummonsEntity) && IsOnPath(unit)) Add(unit);
    }

    /// <summary>What flies above the others may have numbers before it.</summary>
    private static bool IsOnPath(Combat unit) => unit.GetModelActive() && unit.GetPosition().Y < Sky;

    private static void Add(Combat unit)
    {
        Box body = unit.RectBox;
        float left = unit.GetPosition().X + body.X, top = unit.GetTopPos().Y;
        for (int i = ColumnAt(left); i <= ColumnAt(left + body.Width); i++) _heights[i] = MathF.Max(_heights[i], top);
    }

    private static int ColumnAt(float x) => Math.Clamp((int)((x - _left) / ColumnWidth), 0, _heights.Length - 1);
}
