namespace Kestrune.Engine;

/// <summary>Typed characters and pressed keys of this frame, for whichever text field has the focus.</summary>
public static class Keyboard
{
    /// <summary>Keys that go on while they are held.</summary>
    public static readonly Key[] Repeating = [Key.Backspace, Key.Delete, Key.Left, Key.Right];

    private static readonly List<int> _typed = [];
    private static readonly List<Key> _pressed = [];

    public static IReadOnlyList<int> Typed => _typed;
    public static IReadOnlyList<Key> Pressed => _pressed;
    public static bool Control { get; set; }
    public static bool Shift { get; set; }

    /// <summary>The system's clipboard; the window connects it.</summary>
    public static Func<string> GetClipboard { get; set; } = () => _clipboard ?? "";
    public static Action<string> SetClipboard { get; set; } = text => _clipboard = text;
    private static string? _clipboard;

    /// <summary>A character, as the input method delivers it once composing has ended.</summary>
    public static void Type(int rune) => _typed.Add(rune);
    public static void Press(Key key) => _pressed.Add(key);
    public static bool WasPressed(Key key) => _pressed.Contains(key);

    internal static void EndFrame()
    {
        _typed.Clear();
        _pressed.Clear();
    }
}
