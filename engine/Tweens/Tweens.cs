using System.Numerics;

namespace Kestrune.Engine;

// What can be changed over time. Values are goals unless the name says "By".
public abstract partial class Tween
{
    private const Ease Soft = Engine.Ease.OutQuad;

    private static Tween Change<T>(
        T target, Vector4 goal, float seconds, Func<T, Vector4> read, Action<T, Vector4> write, bool relative = false) where T : class =>
        new ValueTween<T>(target, seconds, goal, relative, read, write, Soft);

    private static Vector4 Four(float x, float y = 0, float z = 0) => new(x, y, z, 0);
    private static Vector4 Four(Vector2 v) => new(v, 0, 0);
    private static Vector2 Two(Vector4 v) => new(v.X, v.Y);
    private static Vector3 Three(Vector4 v) => new(v.X, v.Y, v.Z);

    public static Sequence Sequence() => new();

    // ---- Place, turn and size of any object

    public static Tween Scale(Transform it, float to, float seconds) => Scale(it, new Vector2(to), seconds);

    public static Tween Scale(Transform it, Vector2 to, float seconds) => Change(it, Four(to), seconds,
        static t => new Vector4(t.LocalScale, 0), static (t, v) => t.LocalScale = new Vector3(v.X, v.Y, 1));

    public static Tween ScaleX(Transform it, float to, float seconds) => Change(it, Four(to), seconds,
        static t => Four(t.LocalScale.X), static (t, v) => t.LocalScale = t.LocalScale with { X = v.X });

    public static Tween ScaleY(Transform it, float to, float seconds) => Change(it, Four(to), seconds,
        static t => Four(t.LocalScale.Y), static (t, v) => t.LocalScale = t.LocalScale with { Y = v.X });

    /// <summary>Towards a place in the parent; the depth stays.</summary>
    public static Tween Move(Transform it, Vector2 to, float seconds) => Change(it, Four(to), seconds,
        static t => new Vector4(t.LocalPosition, 0), static (t, v) => t.LocalPosition = new Vector3(v.X, v.Y, t.LocalPosition.Z));

    public static Tween MoveX(Transform it, float to, float seconds) => Change(it, Four(to), seconds,
        static t => Four(t.LocalPosition.X), static (t, v) => t.LocalPosition = t.LocalPosition with { X = v.X });

    public static Tween MoveY(Transform it, float to, float seconds) => Change(it, Four(to), seconds,
        static t => Four(t.LocalPosition.Y), static (t, v) => t.LocalPosition = t.LocalPosition with { Y = v.X });

    /// <summary>Towards a place in the world, or on the canvas for views, whatever the parent does.</summary>
    public static Tween MoveInWorld(Transform it, Vector3 to, float seconds) => Change(it, new Vector4(to, 0), seconds,
        static t => new Vector4(t.Position, 0), static (t, v) => t.Position = Three(v));

    /// <summary>Degrees, counter-clockwise; more than 360 are more than one turn.</summary>
    public static Tween Rotate(Transform it, float to, float seconds) => Change(it, Four(to), seconds,
        static t => Four(t.LocalRotation), static (t, v) => t.LocalRotation = v.X);

    public static Tween RotateBy(Transform it, float degrees, float seconds) => Change(it, Four(degrees), seconds,
        static t => Four(t.LocalRotation), static (t, v) => t.LocalRotation = v.X, relative: true);

    public static Tween Size(RectTransform it, Vector2 to, float seconds) => Change(it, Four(to), seconds,
        static t => Four(t.Size), static (t, v) => t.Size = Two(v));

    // ---- Looks

    private static Vector4 Channels(Color c) => new(c.R, c.G, c.B, c.A);
    private static byte Channel(float value) => (byte)(Math.Clamp(value, 0, 255) + 0.5f);
    private static Color ToColor(Vector4 v) => new(Channel(v.X), Channel(v.Y), Channel(v.Z), Channel(v.W));

    public static Tween Color(Graphic it, Color to, float seconds) => Change(it, Channels(to), seconds,
        static g => Channels(g.Color), static (g, v) => g.Color = ToColor(v));

    public static Tween Color(WorldRenderer it, Color to, float seconds) => Change(it, Channels(to), seconds,
        static g => Channels(g.Color), static (g, v) => g.Color = ToColor(v));

    public static Tween Alpha(Graphic it, float to, float seconds) => Change(it, Four(to * 255), seconds,
        static g => Four(g.Color.A), static (g, v) => g.Color = g.Color with { A = Channel(v.X) });

    public static Tween Alpha(WorldRenderer it, float to, float seconds) => Change(it, Four(to * 255), seconds,
        static g => Four(g.Color.A), static (g, v) => g.Color = g.Color with { A = Channel(v.X) });

    public static Tween Alpha(CanvasGroup it, float to, float seconds) => Change(it, Four(to), seconds,
        static g => Four(g.Alpha), static (g, v) => g.Alpha = v.X);

    public static Tween Fill(Image it, float to, float seconds) => Change(it, Four(to), seconds,
        static i => Four(i.FillAmount), static (i, v) => i.FillAmount = v.X);

    // ---- Numbers and time

    /// <summary>Hands every value on the way to <paramref name="show"/>; <see cref="Link"/> ties it to an object.</summary>
    public static Tween Value(float from, float to, float seconds, Action<float> show) =>
        new ValueTween<Action<float>>(show, seconds, Four(to), false, _ => Four(from), static (call, v) => call(v.X), Soft);

    /// <summary>Runs an action later.</summary>
    public static Tween After(float seconds, Action action) => Sequence().Wait(seconds).OnComplete(action);

    // ---- Swings around the present value, which is there again at the end

    /// <param name="vibrato">Swings a second; there is at least one, out and back.</param>
    /// <param name="elasticity">How far it swings to the other side, from 0 to 1.</param>
    public static Tween PunchPosition(Transform it, Vector2 punch, float seconds, float vibrato = 10, float elasticity = 1) =>
        SwingPosition(it, seconds, Swings.Punch(punch, vibrato * seconds, elasticity));

    /// <param name="vibrato">Swings a second.</param>
    /// <param name="randomness">Degrees by which a swing may stray from going straight back.</param>
    public static Tween Shake(Transform it, float strength, float seconds,
        float vibrato = 30, float randomness = 90, bool fadeOut = true) =>
        Shake(it, new Vector2(strength), seconds, vibrato, randomness, fadeOut);

    /// <summary>With a strength of its own for each axis.</summary>
    public static Tween Shake(Transform it, Vector2 strength, float seconds,
        float vibrato = 30, float randomness = 90, bool fadeOut = true) =>
        SwingPosition(it, seconds, Swings.Shake(strength, vibrato * seconds, randomness, fadeOut));

    private static Tween SwingPosition(Transform it, float seconds, Vector2[] turns) => new SwingTween<Transform>(it, seconds, turns,
        static t => new Vector4(t.LocalPosition, 0), static (t, v) => t.LocalPosition = Three(v));
}
