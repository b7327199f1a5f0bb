namespace Kestrune.Client;

/// <summary>
/// On a window that shows what a tap has brought. Who taps on sends it away once he can have read it; its other buttons hear him no
/// sooner than elsewhere.
/// </summary>
public sealed class ShowsResult : Component, IHearsTapsOn
{
    private const float ReadingSeconds = 0.6f;

    /// <summary>He may be reading one.</summary>
    public static bool IsInSight => UIRoot.Instance.GameObject.GetComponentInChildren<ShowsResult>() != null;

    public float? SecondsUntilMeant(GameObject button) =>
        button.GetComponent<CloseControl>() != null || button.GetComponent<TapBeside>() != null ? ReadingSeconds : null;
}
