namespace Kestrune.Client;

/// <summary>The zombie king's health. What he lost trails behind; when he rises, the trail runs out and begins anew.</summary>
public sealed class ZombieHPBar : UIParts
{
    /// <summary>Parts of the bar a second.</summary>
    private const float TrailSpeed = 0.3f, RefillSpeed = 1.5f;

    public Image middle = null!, foreground = null!;

    private float curPercent = 1, targetPercent = 1;

    public void SetHPPercent(float percent, bool isInit)
    {
        if (isInit) curPercent = middle.FillAmount = foreground.FillAmount = percent;
        // A rise to the very same part of the next life is seen, too.
        else if (percent == targetPercent) curPercent -= 0.01f;
        targetPercent = percent;
    }

    protected override void Update()
    {
        bool isRising = curPercent < targetPercent;
        if (!isRising) curPercent = MathF.Max(targetPercent, curPercent - TrailSpeed * Time.DeltaTime);
        else if ((curPercent -= RefillSpeed * Time.DeltaTime) <= 0) curPercent = 1;
        foreground.FillAmount = isRising ? 0 : targetPercent;
        middle.FillAmount = curPercent;
    }
}
