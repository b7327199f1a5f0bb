namespace Kestrune.Client;

// Fades of whole groups, as routines.
public static partial class SpriteUtil
{
    /// <summary>Moves a group's opacity to a goal; the caller runs it as a routine.</summary>
    public static IEnumerator<Wait> FadeIn(CanvasGroup group, float alpha, float duration)
    {
        float start = group.Alpha;
        for (float elapsed = 0; elapsed < duration;)
        {
            elapsed += Time.DeltaTime;
            group.Alpha = start + Math.Clamp(elapsed / duration, 0, 1) * (alpha - start);
            yield return Wait.FrameEnd;
        }
        group.Alpha = alpha;
    }

    public static IEnumerator<Wait> FadeOut(CanvasGroup group, float alpha, float duration) => FadeIn(group, alpha, duration);
}
