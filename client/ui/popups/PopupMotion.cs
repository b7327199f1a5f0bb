using System.Numerics;

namespace Kestrune.Client;

/// <summary>
/// How windows come and go; in real time, whatever the speed of the fight. One that goes hears nothing more, and still covers
/// what lies behind.
/// </summary>
public static class PopupMotion
{
    public const float Seconds = 0.3f;
    private const float Small = 0.3f;

    public static void Enter(Transform window) => Enter(window, Small, Seconds);

    internal static void Enter(Transform window, float from, float seconds)
    {
        Tween.KillAll(window);
        Listen(window, true);
        window.LocalScale = new Vector3(from, from, 1);
        Tween.Scale(window, 1, seconds).Ease(Ease.OutBack).Unscaled();
    }

    public static void Leave(Transform window, Action gone) => Leave(window, Small, Seconds, gone);

    /// <summary>Large windows come out of nothing and go back there.</summary>
    public static void Grow(Transform window) => Enter(window, 0, Seconds);

    public static void Shrink(Transform window, Action gone) => Leave(window, 0, 0.25f, gone);

    /// <summary>Pages, which fill the screen, hop once instead.</summary>
    public static Tween Jump(Transform page, float seconds = 0.4f) =>
        Tween.PunchPosition(page, new Vector2(0, 100), seconds, vibrato: 1).Ease(Ease.InCirc).Unscaled();

    /// <summary>Small tips that point at something.</summary>
    public static Tween Bounce(Transform tip)
    {
        Tween.KillAll(tip);
        tip.LocalScale = new Vector3(0.9f, 0.9f, 1);
        return Tween.Scale(tip, 1, Seconds).Ease(Ease.OutBounce).Unscaled();
    }

    private static void Leave(Transform window, float to, float seconds, Action gone)
    {
        Tween.KillAll(window);
        Listen(window, false);
        Tween.Scale(window, to, seconds).Ease(Ease.InBack).Unscaled().OnComplete(gone);
    }

    internal static void Listen(Transform window, bool listens) =>
        window.GameObject.GetOrAddComponent<CanvasGroup>().Interactable = listens;
}

/// <summary>Lets a window pop up whenever it is shown, for views that do nothing of their own.</summary>
public sealed class PopIn : Component
{
    protected override void OnEnable() => PopupMotion.Enter(Transform, 0.85f, 0.2f);
}
