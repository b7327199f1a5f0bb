namespace Kestrune.Sound;

/// <summary>The lines of a sound source. A # that opens a word starts a comment; within a word it sharpens a note.</summary>
public static class SourceText
{
    public static string WithoutComment(string line) => (" " + line).Split(" #")[0].Trim();

    public static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
}
