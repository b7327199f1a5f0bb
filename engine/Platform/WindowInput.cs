using System.Numerics;
using Raylib_cs;

namespace Kestrune.Engine;

/// <summary>Hands what the player did to the window on to the screen, the pointer and the keyboard.</summary>
internal sealed class WindowInput
{
    private const int MouseButtons = 3;
    private const double SecondsToRest = 0.25;

    private readonly ShortClicks _shortClicks = new();
    private double _restsAt = double.PositiveInfinity;  // when a window that was being resized counts as let go

    public WindowInput(bool hidden)
    {
        if (!hidden) _shortClicks.Start();
        Keyboard.GetClipboard = Raylib.GetClipboardText_;
        Keyboard.SetClipboard = Raylib.SetClipboardText;
    }

    public void Read()
    {
        ReadSize();
        ReadPointer();
        ReadKeyboard();
    }

    private void ReadSize()
    {
        double now = Raylib.GetTime();
        bool isMoving = Raylib.IsWindowResized() && !Raylib.IsWindowMinimized();
        if (!isMoving && now <= _restsAt) return;
        Screen.Resize(Raylib.GetScreenWidth(), Raylib.GetScreenHeight(), isMoving);
        _restsAt = isMoving ? now + SecondsToRest : double.PositiveInfinity;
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

    private static void ReadKeyboard()
    {
        for (int character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed()) Keyboard.Type(character);
        for (int key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed()) Keyboard.Press((Key)key);
        foreach (Key key in Keyboard.Repeating)
            if (Raylib.IsKeyPressedRepeat((KeyboardKey)key)) Keyboard.Press(key);
        Keyboard.Control = Raylib.IsKeyDown(KeyboardKey.LeftControl) || Raylib.IsKeyDown(KeyboardKey.RightControl)
            || Raylib.IsKeyDown(KeyboardKey.LeftSuper) || Raylib.IsKeyDown(KeyboardKey.RightSuper);
        Keyboard.Shift = Raylib.IsKeyDown(KeyboardKey.LeftShift) || Raylib.IsKeyDown(KeyboardKey.RightShift);
    }
}
