using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// The part of the window that shows the game. Canvas units: 720 wide, origin in the middle, y up. A window wider
/// than 9:16 gets bars at the sides, a narrower one than 9:21 above and below.
/// </summary>
public static class Screen
{
    public const float Width = 720;
    private const float Lowest = Width * 16 / 9, Highest = Width * 21 / 9;

    public static float Height { get; private set; } = Lowest;
    public static Vector2 Size => new(Width, Height);
    public static Box Area => Box.Around(Vector2.Zero, Size);

    /// <summary>0 at 9:16, 1 at 9:21.</summary>
    public static float Tallness => (Height - Lowest) / (Highest - Lowest);

    /// <summary>Window pixels in one canvas unit.</summary>
    public static float PixelsPerUnit { get; private set; } = 1;

    /// <summary>The same for text, which follows when the window has come to rest: every new size draws all letters anew.</summary>
    public static float TextPixelsPerUnit { get; private set; } = 1;

    /// <summary>The game's rectangle in window pixels, from the upper left.</summary>
    public static Box Viewport { get; private set; } = new(0, 0, Width, Lowest);

    /// <summary>The part of it that nothing covers, in window pixels from its lower left. Other machines than desktops have less.</summary>
    public static Box SafeArea => new(0, 0, Viewport.Width, Viewport.Height);

    /// <summary>Asks the system not to darken the screen; a window knows how.</summary>
    public static Action KeepOn { get; set; } = static () => { };

    public static void Resize(int windowWidth, int windowHeight, bool isMoving = false)
    {
        float height = Math.Clamp(Width * windowHeight / Math.Max(1, windowWidth), Lowest, Highest);
        PixelsPerUnit = Math.Max(0.05f, Math.Min(windowWidth / Width, windowHeight / height));
        if (!isMoving) TextPixelsPerUnit = PixelsPerUnit;
        float w = Width * PixelsPerUnit, h = height * PixelsPerUnit;
        Viewport = new Box(MathF.Round((windowWidth - w) / 2), MathF.Round((windowHeight - h) / 2), w, h);
        if (height == Height) return;
        Height = height;
        foreach (Canvas canvas in Canvas.All) canvas.FitToScreen();
    }

    public static Vector2 FromWindow(Vector2 pixel) => new(
        (pixel.X - Viewport.X) / PixelsPerUnit - Width / 2,
        Height / 2 - (pixel.Y - Viewport.Y) / PixelsPerUnit);
}
