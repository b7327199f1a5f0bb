namespace Kestrune.Client;

/// <summary>Takes the summed width or height of some rectangles: once after it is shown, and whenever it is asked to.</summary>
public sealed class AutoCalculateSize : Component
{
    public enum CalculateType { Height, Width }

    private bool autoed;

    public CalculateType calculateType { get; set; }
    public float offsetStart { get; set; }
    public float offsetEnd { get; set; }
    public float interval { get; set; }

    /// <summary>What is summed: the children of the template, unless a view says otherwise.</summary>
    public List<RectTransform> childTects { get; } = [];

    public void CalculateSize()
    {
        float frame = offsetStart + offsetEnd;
        if (calculateType == CalculateType.Width) Rect.Width = frame + childTects.Sum(child => child.Width + interval);
        else Rect.Height = frame + childTects.Sum(child => child.Height) + interval * Math.Max(0, childTects.Count - 1);
    }

    protected override void Awake()
    {
        for (int i = 0; i < Transform.ChildCount; i++) childTects.Add((RectTransform)Transform.GetChild(i));
    }

    protected override void OnEnable() => autoed = false;

    protected override void Update()
    {
        if (!autoed) CalculateSize();
        autoed = true;
    }
}
