using System.Numerics;
using Raylib_cs;

namespace Kestrune.Engine;

/// <summary>Hands what the player did to the window on to the screen, the pointer and the keyboard.</summary>
internal sealed class WindowInput
{
    private const double SecondsToRest = 0.25;

    private static readonly KeyboardKey[] _shiftKeys = [KeyboardKey.LeftShift, KeyboardKey.RightShift];
    private static readonly KeyboardKey[] _controlKeys = OperatingSystem.IsMacOS()
        ? [KeyboardKey.LeftSuper, KeyboardKey.RightSuper]
        : [KeyboardKey.LeftControl, KeyboardKey.RightControl];

    private readonly MouseButtons _mouse = new();
    private double _restsAt = double.PositiveInfinity;  // when a window that was being resized counts as let go
    private bool _hadFocus;

    public WindowInput(bool hidden)
    {
        if (!hidden) new MouseEar(_mouse).Start();
        // The library answers with nothing while the clipboard is empty or holds a picture.
        Keyboard.GetClipboard = () => Raylib.GetClipboardText_() ?? "";
        Keyboard.SetClipboard = Raylib.SetClipboardText;
    }

    public void Read()
    {
        ReadSize(Raylib.GetTime());
        ReadFocus();
        ReadPointer();
        ReadKeyboard();
    }

    private void ReadSize(double now)
    {
        bool isMoving = Raylib.IsWindowResized() && !Raylib.IsWindowMinimized();
        if (!isMoving && now <= _restsAt) return;
        Screen.Resize(Raylib.GetScreenWidth(), Raylib.GetScreenHeight(), isMoving);
        _restsAt = isMoving ? now + SecondsToRest : double.PositiveInfinity;
    }

    /// <summary>The library lets go of all buttons when another window takes the focus, which is no click of the player's.</summary>
    private void ReadFocus()
    {
        bool hasFocus = Raylib.IsWindowFocused();
        if (_hadFocus && !hasFocus) PointerInput.Cancel();
        _hadFocus = hasFocus;
    }

    private void ReadPointer()
    {
        Vector2 at = Screen.FromWindow(Raylib.GetMousePosition());
        double now = MouseEar.Now;
        List<MouseButtons.Stroke> strokes = _mouse.Read(now, static (button, isPress) =>
            isPress ? Raylib.IsMouseButtonPressed((MouseButton)button) : Raylib.IsMouseButtonReleased((MouseButton)button));
        foreach ((int button, bool isPress, Vector2? heardAt, double time) in strokes)
        {
            Vector2 there = heardAt is { } pixel ? Screen.FromWindow(pixel) : at;
            float? ago = double.IsNaN(time) ? null : (float)(now - time);
            if (isPress) PointerInput.Press(there, (PointerButton)button, ago);
            else PointerInput.Release(there, (PointerButton)button, ago);
        }
        // Without a move the library's place may be older than the last stroke: a finger comes down anywhere.
        if (Raylib.GetMouseDelta() != Vector2.Zero) PointerInput.Move(at);
        if (Raylib.GetMouseWheelMove() is var lines && lines != 0) PointerInput.Scroll(at, lines);
    }

    /// <summary>
    /// The library has one queue of keys and one of characters, and tells only what is held now. The order of a quick
    /// "Ctrl+V", or of a letter and its Backspace, is found by walking the keys.
    /// </summary>
    private static void ReadKeyboard()
    {
        for (KeyboardKey key; (key = (KeyboardKey)Raylib.GetKeyPressed()) != KeyboardKey.Null;)
        {
            Keyboard.Control |= Array.IndexOf(_controlKeys, key) >= 0;
            Keyboard.Shift |= Array.IndexOf(_shiftKeys, key) >= 0;
            Keyboard.Press((Key)key);
            if (Writes(key) && !Keyboard.Control) TypeNext();
        }
        // What is left comes from a key that is held, or from an input method.
        while (TypeNext()) { }
        foreach (Key key in Keyboard.Repeating)
            if (Raylib.IsKeyPressedRepeat((KeyboardKey)key)) Keyboard.Press(key);
        Keyboard.Control = Array.Exists(_controlKeys, static key => Raylib.IsKeyDown(key));
        Keyboard.Shift = Array.Exists(_shiftKeys, static key => Raylib.IsKeyDown(key));
    }

    private static bool Writes(KeyboardKey key) =>
        key is >= KeyboardKey.Space and <= KeyboardKey.Grave or >= KeyboardKey.Kp0 and <= KeyboardKey.KpAdd;

    private static bool TypeNext()
    {
        int character = Raylib.GetCharPressed();
        if (character != 0) Keyboard.Type(character);
        return character != 0;
    }
}
