using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// Smooths what moves in fixed steps: it is drawn between its last two positions, so that it glides at any frame
/// rate. Outside drawing the transform always holds the true position.
/// </summary>
public sealed class Glide : Component
{
    private static readonly List<Glide> _all = [];
    private static int _frame, _steps = 1;
    private Vector3 _before, _true;
    private bool _shown;

    /// <summary>Further than this in one step is a jump, not a move, and is not smoothed.</summary>
    public float LongestStep { get; set; } = 2;

    protected internal override void OnEnable()
    {
        _before = Transform.LocalPosition;
        _all.Add(this);
    }

    protected internal override void OnDisable() => _all.Remove(this);

    internal static void BeforeStep()
    {
        // Whoever moves once a frame has made all steps of a slow frame at once.
        if (_frame == Time.FrameCount)
        {
            _steps++;
            return;
        }
        _frame = Time.FrameCount;
        _steps = 1;
        for (int i = 0; i < _all.Count; i++) _all[i]._before = _all[i].Transform.LocalPosition;
    }

    /// <summary>Moves everything to where it is seen in this frame.</summary>
    public static void ShowBetweenSteps()
    {
        float part = (_steps - 1 + Time.FixedFraction) / _steps;
        for (int i = 0; i < _all.Count; i++)
        {
            Glide it = _all[i];
            it._true = it.Transform.LocalPosition;
            Vector3 move = it._true - it._before;
            it._shown = move != default && Math.Abs(move.X) + Math.Abs(move.Y) <= it.LongestStep * _steps;
            if (it._shown) it.Transform.LocalPosition = it._before + move * part;
        }
    }

    public static void BackToTruth()
    {
        for (int i = 0; i < _all.Count; i++)
            if (_all[i]._shown) _all[i].Transform.LocalPosition = _all[i]._true;
    }

    internal static void Clear()
    {
        _all.Clear();
        (_frame, _steps) = (0, 1);
    }
}
