namespace Kestrune.Engine;

/// <summary>The surface of one layer of views. Switched off it neither draws nor hears the pointer; its objects live on.</summary>
public sealed class Canvas : Component
{
    private static readonly List<Canvas> _all = [];

    /// <summary>Higher ones are in front.</summary>
    public int Order { get; set { field = value; Sort(); } }

    public bool Shown { get; set; } = true;

    /// <summary>From back to front.</summary>
    public static IReadOnlyList<Canvas> All => _all;

    protected internal override void Awake() => Rect.Canvas = this;

    protected internal override void OnEnable()
    {
        _all.Add(this);
        Sort();
        FitToScreen();
    }

    protected internal override void OnDisable() => _all.Remove(this);

    internal void FitToScreen()
    {
        if (Rect.Parent is RectTransform) return;
        Rect.SizeDelta = Screen.Size;
    }

    private static void Sort()
    {
        // Insertion keeps the order of equals.
        for (int i = 1; i < _all.Count; i++)
            for (int k = i; k > 0 && _all[k - 1].Order > _all[k].Order; k--)
                (_all[k - 1], _all[k]) = (_all[k], _all[k - 1]);
    }
}
