/*
 * Pointer events arm and disarm the hold, and Update turns an armed hold into repeated onLongPress
 * calls. A press also gives the button the keyboard, so that Update can pass the enter key to
 * OnSubmit. OnSubmit invokes onClick itself and imitates the pressed look for a moment.
 */
namespace Kestrune.Client;

/// <summary>Repeats while it is held, beginning with the press itself; the release clicks, as does the enter key.</summary>
public sealed class StrongerButton : Button, IPointerDown, IPointerUp, IPointerExit
{
    private const float longPressTime = 0.6f, SubmitSeconds = 0.1f;

    private bool isStartPress;
    private double curPointDownTime;

    /// <summary>The frame of its last press; it has the keyboard until a press goes elsewhere.</summary>
    private long? _selectedFrame;

    public Signal onLongPress { get; } = new();
    public Signal OnDoubleClick { get; } = new();

    void IPointerDown.OnPointerDown(PointerEvent e)
    {
        OnPointerDown(e);
        isStartPress = true;
        // Dated back by the whole interval, so the first report comes as soon as time moves on;
        // Update then stores the real time, and the next ones follow 0.6 seconds apart.
        curPointDownTime = Time.Now - longPressTime;
        _selectedFrame = Time.FrameCount;
    }

    void IPointerUp.OnPointerUp(PointerEvent e)
    {
        OnPointerUp(e);
        isStartPress = false;
    }

    public void OnPointerExit(PointerEvent e) => isStartPress = false;

    protected override void Update()
    {
        // The frame number tells a press on this button from one elsewhere, which takes the
        // keyboard away.
        if (PointerInput.PressedThisFrame && _selectedFrame != Time.FrameCount) _selectedFrame = null;
        if (_selectedFrame != null && (Keyboard.WasPressed(Key.Enter) || Keyboard.WasPressed(Key.KeypadEnter))) OnSubmit();
        if (!isStartPress || Time.Now <= curPointDownTime + longPressTime) return;
        curPointDownTime = Time.Now;
        onLongPress.Invoke();
    }

    public override void OnPointerClick(PointerEvent e)
    {
        if (e.ClickCount == 1) base.OnPointerClick(e);
        else if (e.ClickCount == 2) OnDoubleClick.Invoke();
    }

    public void OnSubmit()
    {
        if (!GameObject.ActiveInHierarchy || !Interactable) return;
        SetPressed(true);
        StartRoutine(OnFinishSubmit());
        onClick.Invoke();
    }

    private IEnumerator<Wait> OnFinishSubmit()
    {
        // Unscaled, so the pressed look also ends while game time stands still.
        for (float held = 0; held < SubmitSeconds; held += Time.UnscaledDeltaTime) yield return Wait.Frame;
        SetPressed(false);
    }
}
