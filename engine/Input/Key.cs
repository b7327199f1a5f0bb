namespace Kestrune.Engine;

/// <summary>Keys that the game itself answers; letters are their capital's character code.</summary>
public enum Key
{
    None = 0,
    Escape = 256, Enter = 257, Backspace = 259, Delete = 261, Right = 262, Left = 263, Down = 264, Up = 265,
    Home = 268, End = 269, KeypadEnter = 335, F1 = 290, F12 = 301,
    A = 65, C = 67, D = 68, F = 70, S = 83, V = 86, X = 88,
}
