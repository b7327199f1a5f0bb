namespace Kestrune.Client;

/// <summary>The colours that code gives and that mean the same in every feature. Those of templates are their styles.</summary>
internal static class Palette
{
    /// <summary>The plum of letters on paper, and of outlines.</summary>
    public static readonly Color Ink = new(0x3a, 0x23, 0x38);

    /// <summary>Words and pictures of what the player has not reached, or does not own; and of what he has.</summary>
    public static readonly Color Unreached = new(0x80, 0x80, 0x80), Reached = new(0xff, 0xeb, 0x04);

    /// <summary>A requirement on a dark ground.</summary>
    public static readonly Color Unmet = new(0xff, 0x7a, 0x6b), Met = new(0x9c, 0xec, 0x6a);

    /// <summary>Signals that must be seen at a glance: a rise and a fall, a full and an empty battery.</summary>
    public static readonly Color Good = new(0, 0xff, 0), Bad = new(0xff, 0, 0);
}
