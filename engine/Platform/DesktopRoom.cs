using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>The room for a new window on its screen, in pixels of the whole desktop.</summary>
/// <param name="Free">What the desktop's panels leave of the screen.</param>
/// <param name="Frame">How wide the window's title bar and borders are at each side.</param>
public readonly record struct DesktopRoom(SKRectI Screen, SKRectI Free, SKRectI Frame)
{
    private const float ShareOfScreen = 0.9f;

    /// <summary>Portrait, as large as the screen allows, and in its middle; smaller or aside only where a bar is in the way.</summary>
    public SKRectI Place(int leastHeight)
    {
        var room = new SKRectI(Free.Left + Frame.Left, Free.Top + Frame.Top, Free.Right - Frame.Right, Free.Bottom - Frame.Bottom);
        int height = Math.Max(leastHeight, Math.Min((int)(Screen.Height * ShareOfScreen), room.Height)), width = height * 9 / 16;
        if (width > room.Width) (width, height) = (room.Width, room.Width * 16 / 9);
        // Where even the least is too much, the title bar is to be seen.
        int x = Math.Max(room.Left, Math.Min(Screen.Left + (Screen.Width - width) / 2, room.Right - width));
        int y = Math.Max(room.Top, Math.Min(Screen.Top + (Screen.Height - height) / 2, room.Bottom - height));
        return SKRectI.Create(x, y, width, height);
    }
}
