namespace Kestrune.Engine;

/// <summary>The plainest button: it gives way under the finger, may change its picture, and reports the click.</summary>
public class Button : Component, IPointerDown, IPointerUp, IPointerClick
{
    private const float PressedScale = 0.94f, Seconds = 0.1f;

    private Tween? _tween;
    private string? _restingPicture;
    private bool _isPressed;

    public bool Interactable { get; set { field = value; ShowState(); } } = true;

    /// <summary>Off for what must keep its size, such as the darkness behind a window.</summary>
    public bool GivesWay { get; set; } = true;

    /// <summary>What its image shows while it is held, and while it can't be used; "" keeps the picture.</summary>
    public string PressedPicture { get; set; } = "";
    public string DisabledPicture { get; set { field = value; ShowState(); } } = "";

    public Signal onClick { get; } = new();

    protected internal override void OnDisable()
    {
        _tween?.Kill();
        Transform.LocalScale = System.Numerics.Vector3.One;
        _isPressed = false;
        ShowState();
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (Interactable && e.Button == PointerButton.Left) SetPressed(true);
    }

    public void OnPointerUp(PointerEvent e) => SetPressed(false);

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (Interactable && e.Button == PointerButton.Left) onClick.Invoke();
    }

    protected void SetPressed(bool isPressed)
    {
        _isPressed = isPressed;
        ShowState();
        if (!GivesWay) return;
        _tween?.Kill();
        _tween = Tween.Scale(Transform, isPressed ? PressedScale : 1, Seconds).Unscaled();
    }

    private void ShowState()
    {
        if (GetComponent<Image>() is not { } image) return;
        string picture = !Interactable ? DisabledPicture : _isPressed ? PressedPicture : "";
        if (picture.Length > 0)
        {
            _restingPicture ??= image.Picture;
            image.Picture = picture;
        }
        else if (_restingPicture != null)
        {
            image.Picture = _restingPicture;
            _restingPicture = null;
        }
    }
}
