namespace Kestrune.Engine;

/// <summary>A key with what was held when it went down, or else a character.</summary>
public readonly record struct Stroke(Key Key, bool Control = false, bool Shift = false, int Character = 0);

/// <summary>Typed characters and pressed keys of this frame, for whichever text field has the focus.</summary>
public static class Keyboard
{
    /// <summary>Keys that go on while they are held.</summary>
    public static readonly Key[] Repeating = [Key.Backspace, Key.Delete, Key.Left, Key.Right];

    private static readonly List<Stroke> _strokes = [];
    private static string _clipboard = "";

    /// <summary>In the order in which they came: a slow frame may hold several.</summary>
    public static IReadOnlyList<Stroke> Strokes => _strokes;

    public static bool Control { get; set; }
    public static bool Shift { get; set; }

    /// <summary>The system's clipboard; the window connects it.</summary>
    public static Func<string> GetClipboard { get; set; } = () => _clipboard;
    public static Action<string> SetClipboard { get; set; } = text => _clipboard = text;

    /// <summary>A character, as the input method delivers it once composing has ended.</summary>
    public static void Type(int character) => _strokes.Add(new Stroke(Key.None, Character: character));

    public static void Press(Key key) => _strokes.Add(new Stroke(key, Control, Shift));

    public static bool WasPressed(Key key)
    {
        foreach (Stroke stroke in _strokes)
            if (stroke.Key == key) return true;
        return false;
    }

    internal static void EndFrame() => _strokes.Clear();
}
