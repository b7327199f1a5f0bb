/*
 * Shows that the debug overlay stays hidden until F1 is pressed and then lists the open view, a
 * place in an .xml file for what is under the pointer, and the latest log text.
 */
namespace Kestrune.Tests.Client.UI;

public class DebugOverlayTests : ClientTest
{
    [Fact]
    public void F1_shows_what_is_open_and_what_lies_under_the_pointer()
    {
        UIRoot.ShowUI<WarningUIView>("?");
        DebugOverlay.Create();
        Log.Debug("<color=lime>hello</color>");
        Play(0.1f);
        Transform ground = SceneTree.Find(nameof(DebugOverlay))!.Transform.Find("Ground")!;
        Assert.False(ground.GameObject.ActiveSelf);

        Keyboard.Press(Key.F1);
        PointerInput.Move(default);
        Play(0.6f);
        string facts = ground.Find("Facts")!.GetComponent<Text>()!.Content;
        Assert.Contains("WarningUIView", facts);
        Assert.Contains(".xml:", facts);
        Assert.Contains("hello", facts);
    }
}
