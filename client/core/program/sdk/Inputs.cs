/*
 * A click shows the shared host keyboard and subscribes to its events; confirming, completing,
 * disabling the component or moving the pointer off an unfocused field hides it and unsubscribes.
 * In between, typed text goes into the field while it has focus. The flag isShowKeyboad keeps
 * showing and hiding paired.
 */
namespace Kestrune.Client;

/// <summary>Lets the player write into a text field with the host's keyboard.</summary>
public sealed class Inputs : Component, IPointerClick, IPointerExit
{
    private InputField? input;
    private bool isShowKeyboad;

    public static IHostKeyboard Keyboard { get; set; } = new DesktopKeyboard();

    private bool IsWriting => input != null && InputField.Focused == input;

    protected override void Awake() => input = GameObject.GetComponent<InputField>();

    protected override void OnDisable() => HideKeyboad();

    public void OnPointerClick(PointerEvent e)
    {
        LogUtil.Debug("ooooo");
        ShowKeyboad();
    }

    public void OnPointerExit(PointerEvent e)
    {
        if (!IsWriting) HideKeyboad();
    }

    public void ShowKeyboad()
    {
        // A second click must not subscribe again, or one event would run its handler twice.
        if (isShowKeyboad) return;
        isShowKeyboad = true;
        Keyboard.Show("xxx", 200, "go");
        Keyboard.Confirm += OnConfirm;
        Keyboard.Complete += OnComplete;
        Keyboard.Input += OnInput;
    }

    public void HideKeyboad()
    {
        if (!isShowKeyboad) return;
        // Cleared before Hide, so a Complete raised from inside that call returns at once.
        isShowKeyboad = false;
        Keyboard.Hide();
        Keyboard.Input -= OnInput;
        Keyboard.Confirm -= OnConfirm;
        Keyboard.Complete -= OnComplete;
    }

    private void OnInput(string value)
    {
        LogUtil.Debug($"onInput {value}");
        // The value is the whole text so far, so it replaces the content instead of being
        // appended.
        if (IsWriting) input!.Content = value;
    }

    private void OnConfirm(string value)
    {
        LogUtil.Debug($"onConfirm {value}");
        HideKeyboad();
    }

    private void OnComplete(string value)
    {
        LogUtil.Debug($"OnComplete {value}");
        HideKeyboad();
    }
}
