using System.Numerics;

namespace Kestrune.Client;

/// <summary>How windows come and go; in real time, whatever the speed of the fight.</summary>
public static class PopupMotion
{
    private const float Small = 0.3f, Seconds = 0.3f;

    public static void Enter(Transform window) => Enter(window, Small, Seconds);

    internal static void Enter(Transform window, float from, float seconds)
    {
        Tween.KillAll(window);
        window.LocalScale = new Vector3(from, from, 1);
        Tween.Scale(window, 1, seconds).Ease(Ease.OutBack).Unscaled();
    }

    public static void Leave(Transform window, Action gone)
    {
        Tween.KillAll(window);
        Tween.Scale(window, Small, Seconds).Ease(Ease.InBack).Unscaled().OnComplete(gone);
    }
}

/// <summary>Lets a window pop up whenever it is shown, for views that do nothing of their own.</summary>
public sealed class PopIn : Component
{
    protected override void OnEnable() => PopupMotion.Enter(Transform, 0.85f, 0.2f);
}
