/*
 * Demonstrates a drag over a list. Show sets the direction and place and then activates the
 * object; OnEnable starts a routine that repeats press and drag, and Hide deactivates the object.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>The hand that pulls a list, again and again, while the button that it would point at is scrolled out of sight.</summary>
public sealed class SliderFinger : UIParts
{
    private const float High = 90, Low = -150, FadedAlpha = 0.2f;
    private const float PressSeconds = 0.3f, DragSeconds = 0.6f, FadeSeconds = 0.9f, RoundSeconds = 1;

    public Image finger = null!;

    /// <summary>It pulls upwards.</summary>
    public bool filp { get; private set; }

    public void Show(Box list, Box target)
    {
        // Set before activation, because the routine reads it. With the list's centre at 500 and
        // the target at 200 it is true, and the hand goes from -150 up to 90.
        filp = target.Center.Y < list.Center.Y;
        Rect.AnchoredPosition = list.Center;
        GameObject.SetActive(true);
    }

    public void Hide() => GameObject.SetActive(false);

    protected override void OnEnable() => StartRoutine(PlayDrag());

    private IEnumerator<Wait> PlayDrag()
    {
        Transform hand = finger.Transform;
        while (true)
        {
            Tween.KillAll(hand);
            Tween.KillAll(finger);
            finger.Color = finger.Color.WithAlpha(1);
            hand.LocalPosition = new Vector3(0, filp ? Low : High, 0);
            // Minus one mirrors the hand vertically for the upward pull.
            float upright = filp ? -1 : 1;
            Tween.Value(1.2f, 1, PressSeconds, size => hand.LocalScale = new Vector3(size, size * upright, 1)).Link(hand);
            yield return Wait.Seconds(PressSeconds);

            Tween.MoveY(hand, filp ? High : Low, DragSeconds).Ease(Ease.InSine);
            Tween.Alpha(finger, FadedAlpha, FadeSeconds).Ease(Ease.InExpo);
            // Outlasts the 0.6 second drag and the 0.9 second fade, so both are over before the
            // next round resets the hand.
            yield return Wait.Seconds(RoundSeconds);
        }
    }
}
