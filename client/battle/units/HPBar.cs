namespace Kestrune.GamePlay;

/// <summary>A bar whose front shows the health there is; what was just lost stays visible behind it and runs out.</summary>
public sealed class HPBar : Component
{
    private const float CloseRate = 5;

    private SpriteRenderer middle = null!, foreground = null!;
    private Label? count;
    private float curPercent, targetPercent;

    /// <summary>Picture units of a full and of an empty bar.</summary>
    public float MaxWidth { get; set; }
    public float MinWidth { get; set; }

    /// <summary>Takes the place of the front's own colour over the hero.</summary>
    public Color HeroColour { get; set; }

    public void BelongToHero() => foreground.Color = HeroColour;

    protected override void Awake()
    {
        middle = Transform.Find(nameof(middle))!.GetComponent<SpriteRenderer>()!;
        foreground = Transform.Find(nameof(foreground))!.GetComponent<SpriteRenderer>()!;
        count = Transform.Find(nameof(count))?.GetComponent<Label>();
    }

    public void ShowHPBar(bool isShow) => GameObject.SetActive(isShow);

    /// <param name="percent">Above 1 while a unit has more than a maximum that has just fallen.</param>
    public void SetCommonHPPercent(float percent, bool isInit)
    {
        targetPercent = MathF.Min(percent, 1);
        if (!isInit) return;
        curPercent = targetPercent;
        middle.Width = foreground.Width = WidthOf(targetPercent);
    }

    public void SetBossHPPercent(string hpStr, float percent, bool isInit)
    {
        SetCommonHPPercent(percent, isInit);
        if (count != null) count.Content = hpStr;
    }

    protected override void Update()
    {
        if (curPercent == targetPercent) return;
        // Healing shows at once.
        curPercent = curPercent < targetPercent ? targetPercent
            : MathF.Max(targetPercent, curPercent + Time.DeltaTime * (targetPercent - curPercent) * CloseRate);
        foreground.Width = WidthOf(targetPercent);
        middle.Width = WidthOf(curPercent);
    }

    private float WidthOf(float percent) => MinWidth + (MaxWidth - MinWidth) * percent;
}
