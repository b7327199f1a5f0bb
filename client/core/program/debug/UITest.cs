namespace Kestrune.Client;

/// <summary>Opens the common popups from the keyboard. Only builds for developers have it do anything.</summary>
public sealed class UITest : Component
{
#if DEBUG
    protected override void Update()
    {
        if (InputField.Focused != null) return;
        if (Keyboard.WasPressed(Key.A)) UIRoot.ShowUI<FlyTipsUIView>("你好");
        if (Keyboard.WasPressed(Key.S)) Asking.Wait(Asking.LongWait);
        if (Keyboard.WasPressed(Key.D)) Asking.Answered();
        if (Keyboard.WasPressed(Key.F)) UIRoot.ShowTipsBox("提示", "你好呀", OkBoxType.OK, () => LogUtil.Debug("按下确定"), null);
    }
#endif
}
