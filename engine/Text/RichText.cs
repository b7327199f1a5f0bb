/*
 * Splits marked text into runs of one style each. Parse walks the characters, gathers plain ones
 * and hands what stands between angle brackets to TryApply, which answers with the new style or
 * refuses the mark. A stack of open marks remembers the style before each, so that a closing mark
 * can bring it back.
 */
using System.Globalization;
using System.Text;

namespace Kestrune.Engine;

/// <summary>How a stretch of characters looks.</summary>
public readonly record struct TextStyle(float Size, Color Color, bool Bold);

/// <summary>Text with the marks &lt;color=…&gt;, &lt;size=…&gt; and &lt;b&gt;. What is no known mark stays as it is written.</summary>
public static class RichText
{
    public readonly record struct Run(string Text, TextStyle Style);

    /// <summary>No mark is longer, so a text full of "&lt;" is not searched to its end for each of them.</summary>
    private const int LongestMark = 40;

    public static List<Run> Parse(string text, TextStyle style)
    {
        var runs = new List<Run>();
        var open = new Stack<(string Tag, TextStyle Before)>();
        var pending = new StringBuilder();
        for (int i = 0; i < text.Length; i++)
        {
            // The limit counts both brackets; near the end the smaller count keeps IndexOf within
            // the text.
            int end = text[i] == '<' ? text.IndexOf('>', i, Math.Min(LongestMark, text.Length - i)) : -1;
            if (end < 0 || !TryApply(text[(i + 1)..end], ref style, open, out TextStyle changed))
            {
                // Of a refused mark only this one character is taken as text, so a real mark
                // behind a stray bracket is still found.
                pending.Append(text[i]);
                continue;
            }
            // What was gathered belongs to the old style, so it must go out before the style
            // changes; marks side by side yield no empty run.
            if (pending.Length > 0) runs.Add(new Run(pending.ToString(), style));
            pending.Clear();
            style = changed;
            i = end;
        }
        if (pending.Length > 0) runs.Add(new Run(pending.ToString(), style));
        return runs;
    }

    public static string Strip(string text) =>
        text.Contains('<') ? string.Concat(Parse(text, default).Select(r => r.Text)) : text;

    private static bool TryApply(string tag, ref TextStyle style, Stack<(string Tag, TextStyle Before)> open, out TextStyle changed)
    {
        changed = style;
        if (tag.StartsWith('/'))
        {
            // Marks close in reverse order: with b and then size open, /b is refused and stays in
            // the text.
            if (open.Count == 0 || open.Peek().Tag != tag[1..]) return false;
            changed = open.Pop().Before;
            return true;
        }

        int equals = tag.IndexOf('=');
        string name = equals < 0 ? tag : tag[..equals], value = equals < 0 ? "" : tag[(equals + 1)..].Trim('"', '\'', ' ');
        switch (name)
        {
            case "b":
                changed = style with { Bold = true };
                break;
            case "color" when Color.TryParse(value, out Color colour):
                changed = style with { Color = colour };
                break;
            case "size" when float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out float size):
                changed = style with { Size = size };
                break;
            default:
                return false;
        }
        // The name is kept without its value, since the closing mark carries none.
        open.Push((name, style));
        return true;
    }
}
