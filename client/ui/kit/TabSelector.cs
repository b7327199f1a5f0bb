using System.Numerics;

namespace Kestrune.Client;

/// <summary>The highlight of a row of tabs. It squashes, hurries to the next tab, and springs back.</summary>
/// <param name="pointer">The small tip on it.</param>
public sealed class TabSelector(Transform root, Transform plate, Transform pointer)
{
    private const float NeighbourSeconds = 0.15f, FurtherTabSeconds = 0.05f, SquashSeconds = 0.1f, SettleSeconds = 0.2f;

    private static readonly Vector2 _squashed = new(0.75f, 1.25f);

    private Tween? _move;

    public bool IsMoving => _move is { IsAlive: true };

    /// <param name="distance">In tabs.</param>
    public void SlideTo(Transform tab, int distance)
    {
        _move?.Kill();
        Tween.KillAll(plate);
        Tween.ScaleY(pointer, _squashed.Y, SquashSeconds).Unscaled();
        Tween.Scale(plate, _squashed, SquashSeconds).Unscaled();
        float seconds = NeighbourSeconds + FurtherTabSeconds * Math.Max(distance - 1, 0);
        _move = Tween.MoveX(root, tab.LocalPosition.X, seconds).Ease(Ease.Linear).Unscaled().OnComplete(Settle);
    }

    private void Settle()
    {
        Tween.ScaleY(pointer, 1, SquashSeconds).Unscaled();
        Tween.Scale(plate, 1, SettleSeconds).Ease(Ease.OutBounce).Unscaled();
    }
}
