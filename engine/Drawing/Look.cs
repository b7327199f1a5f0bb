namespace Kestrune.Engine;

/// <summary>
/// How a quad's pixels are changed on their way to the screen. It travels with the corners, so that grey buttons,
/// flashing monsters and glowing sparks share one draw call with everything else.
/// </summary>
public readonly record struct Look(byte Grey = 0, byte Flash = 0, byte Glow = 0)
{
    public static readonly Look Plain = default;
    public static readonly Look Greyed = new(Grey: 255);

    /// <summary>Adds its light to what is behind instead of covering it.</summary>
    public static readonly Look Additive = new(Glow: 255);
}
