namespace Kestrune.Client;

/// <summary>
/// A health bar of equal layers, each in a colour of its own, of which one shows. A blow through several is not jumped:
/// the trail drains them one after the other.
/// </summary>
public sealed class OverlapHpBar : UIParts
{
    /// <summary>A value on a boundary fills the layer that is shown, and a new bar takes this one for shown.</summary>
    private const int FirstShownLayer = 10;

    private const float NearEnough = 0.01f;

    private static readonly string[] _fills =
    [
        "UIAssets/Atlas/Common[common_lab_sliced5]", "UIAssets/Atlas/Common[common_lab_sliced4]",
        "UIAssets/Atlas/Common[common_lab_sliced2]", "UIAssets/Atlas/Common[common_lab_sliced3]",
        "UIAssets/Atlas/Common[common_lab_sliced6]",
    ];

    public Image hpImg = null!, flashImg = null!, belowImg = null!;
    public Text overlayTxt = null!;

    private int m_PerPercent = 1, m_MaxOverlap = 1, m_CurOverlap = 1, m_TargetOverlap = 1;

    /// <summary>Fills within a layer: where the running movement began, and that of the present value.</summary>
    private float m_CurPercent, m_TargetPercent;

    private float lerpTimer;

    /// <summary>The number counts down with the health; otherwise it counts the layers from the top.</summary>
    public bool isDescend { get; set; } = true;

    /// <summary>Trails a second; a whole layer passes twice as fast.</summary>
    public float lerpTime { get; set; } = 5;

    public void InitBar(int max, int current, int layers)
    {
        m_MaxOverlap = Math.Max(1, layers);
        m_PerPercent = Math.Max(1, max / m_MaxOverlap);
        m_CurOverlap = FirstShownLayer;
        SetCurHp(current);
        ShowLayer(m_TargetOverlap);
        Fill(m_TargetPercent, m_TargetPercent);
    }

    public void SetCurHp(int current)
    {
        (int whole, int rest) = Math.DivRem(current, m_PerPercent);
        m_TargetOverlap = Math.Clamp(rest > 0 ? whole + 1 : whole, 1, m_MaxOverlap);
        // Nothing is no boundary: the last layer of a dead boss is empty.
        m_TargetPercent = rest == 0 && current > 0 && m_TargetOverlap == m_CurOverlap ? 1 : (float)rest / m_PerPercent;
    }

    protected override void Update()
    {
        int step = Math.Sign(m_TargetOverlap - m_CurOverlap);
        float goal = step switch { 0 => m_TargetPercent, > 0 => 1, _ => 0 };
        lerpTimer += (step == 0 ? 1 : 2) * lerpTime * Time.DeltaTime;
        float moving = float.Lerp(m_CurPercent, goal, MathF.Min(lerpTimer, 1));
        if (MathF.Abs(moving - goal) <= NearEnough)
        {
            lerpTimer = 0;
            // The next layer begins at the other end.
            moving = m_CurPercent = step == 0 ? goal : 1 - goal;
            if (step != 0) ShowLayer(m_CurOverlap + step);
        }
        if (step > 0) Fill(health: moving, trail: m_TargetPercent);
        else Fill(health: m_TargetPercent, trail: moving);
    }

    private void Fill(float health, float trail) =>
        (hpImg.FillAmount, flashImg.FillAmount) = (Math.Max(0, health), Math.Max(0, trail));

    private void ShowLayer(int layer)
    {
        m_CurOverlap = layer;
        overlayTxt.Content = $"{(isDescend ? layer : m_MaxOverlap - layer + 1)}";
        hpImg.Picture = _fills[(layer - 1) % _fills.Length];
        belowImg.GameObject.SetActive(layer > 1);
        if (layer > 1) belowImg.Picture = _fills[(layer - 2) % _fills.Length];
    }
}
