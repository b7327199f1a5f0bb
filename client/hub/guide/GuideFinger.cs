using System.Numerics;

namespace Kestrune.Client;

/// <summary>The hand that taps. Its tip is the middle of its rectangle.</summary>
public sealed class GuideFinger : UIParts
{
    private const float TapSeconds = 0.9f, Way = 22, TopBar = 90;

    public RectTransform Hand = null!;
    public Image Ripple = null!;

    /// <summary>It comes from above, since there is no room below the target.</summary>
    public bool IsTurned { get; private set; }

    public void PointAt(Box target)
    {
        GameObject.SetActive(true);
        IsTurned = target.Center.Y < 0 && Rect.Height / 2 - target.Center.Y >= Screen.Height / 2;
        // Beside the quest in the top bar stands the stage's name, which must stay readable.
        bool isBesideName = target.Center.X < 0 && target.Top > Screen.Height / 2 - TopBar;
        // The hand leans to its right, unless the screen ends there.
        bool isMirrored = isBesideName || (IsTurned ? -target.Center.X : target.Center.X) + Rect.Width / 2 > Screen.Width / 2;
        Rect.LocalScale = new Vector3(isMirrored ? -1 : 1, 1, 1);
        Rect.LocalRotation = IsTurned ? 180 : 0;
        Rect.AnchoredPosition = new Vector2(target.X + target.Width * (isBesideName ? 0.4f : 0.5f), IsTurned ? target.Top : target.Y + target.Height * 0.1f);
    }

    public void Hide() => GameObject.SetActive(false);

    /// <summary>A ring spreads from where the tip has touched.</summary>
    protected override void Update()
    {
        float phase = (float)(Time.UnscaledNow % TapSeconds) / TapSeconds, lift = MathF.Sin(phase * MathF.PI);
        Hand.AnchoredPosition = new Vector2(Way / 3, -Way) * lift;
        Hand.LocalScale = Vector3.One * (0.94f + 0.08f * lift);
        Ripple.Transform.LocalScale = Vector3.One * (0.2f + MathF.Sqrt(phase));
        Ripple.Color = Ripple.Color with { A = (byte)(255 * (1 - phase)) };
    }
}
