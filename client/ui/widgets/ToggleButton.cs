/*
 * Keeps the state in _checked and lets Show derive the handle's place, the fill's width and the
 * colour from it. A left click goes through SetChecked like a change from code, but is also
 * reported through onValueChanged. Awake finds or makes the parts and shows the state that was set
 * until then.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>A switch whose handle slides. "On" has the handle at the left, mirrored ones at the right.</summary>
public sealed class ToggleButton : Component, IPointerClick
{
    private Tween? _move, _stretch;
    private bool _checked;

    public bool Interactable { get; set; } = true;
    public Graphic? Handle, Fill;
    public bool isFilp { get; set; }
    public bool enableAnim { get; set; } = true;
    public float duration { get; set; } = 0.25f;
    public Color normalColor { get; set; } = new(128, 128, 128);
    public Color checkColor { get; set; } = Color.White;

    /// <summary>Setting it changes the switch at once and without a report.</summary>
    public bool isChecked
    {
        get => _checked;
        set => SetChecked(value, false);
    }

    public Signal<bool> onValueChanged { get; } = new();

    protected override void Awake()
    {
        Fill ??= Part("fill");
        Handle ??= Part("handle");
        // Pinned to one edge, the fill grows from there towards the other; isFilp has to be set
        // before this.
        Fill.Rect.AnchorMin = Fill.Rect.AnchorMax = Fill.Rect.Pivot = new Vector2(isFilp ? 0 : 1, 0.5f);
        Fill.Rect.AnchoredPosition = Vector2.Zero;
        Show(animated: false);
    }

    /// <summary>The child with this name; one that is missing is made, as tall as the switch.</summary>
    private Graphic Part(string name)
    {
        if (Transform.Find(name)?.GetComponent<Graphic>() is { } found) return found;
        var made = GameObject.NewRect(name, Transform).AddComponent<Image>();
        made.Rect.Size = new Vector2(50, Rect.Height);
        return made;
    }

    /// <summary>Changes it without a report.</summary>
    public void SetChecked(bool value, bool playAnim)
    {
        _checked = value;
        // While there is no handle the value is only stored, and Awake shows it later.
        if (Handle != null) Show(playAnim);
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (!Interactable || e.Button != PointerButton.Left) return;
        SetChecked(!_checked, enableAnim);
        PointerInput.NoteSwitched(GameObject);
        onValueChanged.Invoke(_checked);
    }

    private void Show(bool animated)
    {
        // A slide still under way would go on writing over the new position and size.
        _move?.Kill();
        _stretch?.Kill();
        // A switch 100 wide with a handle of 40 gives a way of 30: checked puts x at -30, or at 30
        // when isFilp is set.
        float way = (Rect.Width - Handle!.Rect.Width) / 2, x = _checked == isFilp ? way : -way;
        var size = new Vector2(_checked ? Rect.Width : Handle.Rect.Width, Fill!.Rect.Height);
        if (animated)
        {
            // The handle takes its new colour only on arrival.
            _move = Tween.MoveX(Handle.Transform, x, duration).Unscaled().OnComplete(Tint);
            _stretch = Tween.Size(Fill.Rect, size, duration).Unscaled();
            return;
        }
        Handle.Transform.LocalPosition = Handle.Transform.LocalPosition with { X = x };
        Fill.Rect.Size = size;
        Tint();
    }

    private void Tint() => Handle!.Color = _checked ? checkColor : normalColor;
}
