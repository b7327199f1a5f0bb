using System.Numerics;
using Raylib_cs;

namespace Kestrune.Engine;

/// <summary>Hands what the player did to the window on to the screen, the pointer and the keyboard.</summary>
internal sealed class WindowInput
{
    private const int MouseButtons = 3;
    private const double SecondsToRest = 0.25, StallSeconds = 1;

    private static readonly KeyboardKey[] _shiftKeys = [KeyboardKey.LeftShift, KeyboardKey.RightShift];
    private static readonly KeyboardKey[] _controlKeys = OperatingSystem.IsMacOS()
        ? [KeyboardKey.LeftSuper, KeyboardKey.RightSuper]
        : [KeyboardKey.LeftControl, KeyboardKey.RightControl];

    private readonly ShortClicks _shortClicks = new();
    private double _restsAt = double.PositiveInfinity;  // when a window that was being resized counts as let go
    private double _lastRead;
    private bool _hadFocus;

    public WindowInput(bool hidden)
    {
        if (!hidden) _shortClicks.Start();
        // The library answers with nothing while the clipboard is empty or holds a picture.
        Keyboard.GetClipboard = () => Raylib.GetClipboardText_() ?? "";
        Keyboard.SetClipboard = Raylib.SetClipboardText;
    }

    public void Read()
    {
        double now = Raylib.GetTime();
        if (now - _lastRead > StallSeconds) _shortClicks.DistrustBacklog();
        _lastRead = now;

        ReadSize(now);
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
        if (Raylib.GetMouseDelta() != Vector2.Zero) PointerInput.Move(at);
        for (int button = 0; button < MouseButtons; button++)
        {
            if (Raylib.IsMouseButtonPressed((MouseButton)button)) PointerInput.Press(at, (PointerButton)button);
            if (Raylib.IsMouseButtonReleased((MouseButton)button)) PointerInput.Release(at, (PointerButton)button);
        }
        foreach ((int button, Vector2 onScreen) in _shortClicks.Missed(static button => Raylib.IsMouseButtonPressed((MouseButton)button)))
        {
            // Clicks beside the window are heard, too.
            if (!Raylib.IsCursorOnScreen() || Raylib.IsMouseButtonDown((MouseButton)button)) continue;
            Vector2 there = Screen.FromWindow(onScreen - Raylib.GetWindowPosition());
            PointerInput.Press(there, (PointerButton)button);
            PointerInput.Release(there, (PointerButton)button);
        }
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
