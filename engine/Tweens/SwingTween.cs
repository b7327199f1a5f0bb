using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Leaves the start value, passes the given turning points around it, and comes to rest where it began.</summary>
internal sealed class SwingTween<T>(T target, float seconds, Vector2[] turns, Func<T, Vector4> read, Action<T, Vector4> write)
    : ValueTween<T>(target, seconds, default, false, read, write, Engine.Ease.Linear) where T : class
{
    protected override Vector4 ValueAt(float share)
    {
        // An ease that overshoots has no further turns to go to.
        float place = Math.Clamp(share, 0, 1) * (turns.Length + 1);
        int next = (int)place;
        return Start + new Vector4(Vector2.Lerp(Turn(next - 1), Turn(next), place - next), 0, 0);
    }

    private Vector2 Turn(int index) => index >= 0 && index < turns.Length ? turns[index] : Vector2.Zero;
}
