/*
 * Holds a colour as four bytes, blends channel by channel and reads text. Reading turns a known
 * name into hex, then brings every accepted form to one 32-bit number with red on top and alpha at
 * the bottom. Parse relies on TryParse and throws where that returns false.
 */
namespace Kestrune.Engine;

/// <summary>A colour with straight alpha, a byte a channel.</summary>
public readonly record struct Color(byte R, byte G, byte B, byte A = 255)
{
    public static readonly Color White = new(255, 255, 255);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Transparent = new(255, 255, 255, 0);

    public Color WithAlpha(float alpha) => new(R, G, B, (byte)(Math.Clamp(alpha, 0, 1) * 255 + 0.5f));

    public static Color Lerp(Color a, Color b, float t)
    {
        t = Math.Clamp(t, 0, 1);
        return new Color(Mix(a.R, b.R, t), Mix(a.G, b.G, t), Mix(a.B, b.B, t), Mix(a.A, b.A, t));
    }

    /// <summary>
    /// The added half makes the cast round: 0 to 255 at t = 0.5 gives 128. With t between 0 and 1
    /// the sum stays below 256, so the byte cannot wrap.
    /// </summary>
    private static byte Mix(byte a, byte b, float t) => (byte)(a + (b - a) * t + 0.5f);

    /// <summary>Reads #rgb, #rrggbb, #rrggbbaa and the common names.</summary>
    public static bool TryParse(string text, out Color colour)
    {
        string hex = text.Trim().ToLowerInvariant() switch
        {
            "white" => "#ffffff",
            "black" => "#000000",
            "red" => "#ff0000",
            "green" => "#008000",
            "blue" => "#0000ff",
            "yellow" => "#ffeb04",
            "orange" => "#ffa500",
            "purple" => "#800080",
            "cyan" => "#00ffff",
            "lime" => "#00ff00",
            "grey" or "gray" => "#808080",
            "clear" => "#ffffff00",
            var other => other,
        };
        // A caller that gets false is left with white.
        colour = White;
        if (hex.Length is not (4 or 7 or 9) || hex[0] != '#') return false;
        // Each digit is doubled, so #f80 becomes #ff8800 and gets its alpha below.
        if (hex.Length == 4) hex = $"#{hex[1]}{hex[1]}{hex[2]}{hex[2]}{hex[3]}{hex[3]}";
        if (!uint.TryParse(hex.AsSpan(1), System.Globalization.NumberStyles.HexNumber, null, out uint value)) return false;
        // Without alpha digits the colour is opaque: ffa500 becomes ffa500ff.
        if (hex.Length == 7) value = value << 8 | 0xff;
        colour = new Color((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out Color colour) ? colour : throw new FormatException($"'{text}' is not a colour");
}
