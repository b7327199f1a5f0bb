using System.Globalization;

namespace Kestrune.Client;

/// <summary>Grey looks for whole controls, and descriptions whose numbers come from the current level.</summary>
public static class UIUtil
{
    private const string NumberToken = "<param=", TextToken = "<param";
    private const int NumberTokenLength = 18, TextTokenLength = 16;

    /// <summary>Where the digits stand in a token.</summary>
    private const int FormatDigit = 7, NumberDigit = 9, TextDigit = 7;

    /// <summary>Greys every graphic below but those with an excluded name, such as a button's "Text".</summary>
    public static void ChangeUIToGray(Transform it, List<string>? exclude = null) => SetGrey(it, true, exclude);

    public static void ChangeUIToNormal(Transform it, List<string>? exclude = null) => SetGrey(it, false, exclude);

    public static void ChangeUIToGraySingle(Transform it) => it.GetComponent<Graphic>()?.SetGrey(true);

    public static void ChangeUIToNormalSingle(Transform it)
    {
        if (it.GetComponent<Graphic>() is { } graphic) graphic.Look = Look.Plain;
    }

    private static void SetGrey(Transform it, bool grey, List<string>? exclude)
    {
        foreach (Graphic graphic in it.GameObject.GetComponentsInChildren<Graphic>())
        {
            if (exclude != null && exclude.Contains(graphic.GameObject.Name)) continue;
            if (grey) graphic.SetGrey(true);
            else graphic.Look = Look.Plain;
        }
    }

    /// <summary>
    /// Fills tokens such as <c>&lt;param=1_0_______&gt;</c>: the digit after the equals sign says how to write the number
    /// (0 per 10000, 1 per 100, 2 as it is), the one two places further which parameter it is.
    /// </summary>
    public static string ParserDescription(
        string text, int param0, int param1 = 0, int param2 = 0, int param3 = 0, int param4 = 0, int param5 = 0)
    {
        ReadOnlySpan<int> values = [param0, param1, param2, param3, param4, param5];
        for (int at = 0; (at = text.IndexOf(NumberToken, at, StringComparison.Ordinal)) >= 0 && at + NumberTokenLength <= text.Length;)
        {
            string token = text.Substring(at, NumberTokenLength);
            int which = token[NumberDigit] - '0', value = which >= 0 && which < values.Length ? values[which] : 0;
            string? number = token[FormatDigit] switch
            {
                '0' => Quotient(value, PerTenThousand.One),
                '1' => Quotient(value, 100),
                '2' => value.ToString(CultureInfo.InvariantCulture),
                _ => null,
            };
            if (number == null) at++;
            else text = text.Replace(token, number);
        }
        return text;
    }

    /// <summary>Fills the tokens with the numbers of a skill's level.</summary>
    public static string ParserDescription(string text, SkillLevelConfig level) =>
        ParserDescription(text, level.param0, level.param1, level.param2, level.param3, level.param4);

    private static string Quotient(int value, float divisor) => (value / divisor).ToString("G7", CultureInfo.InvariantCulture);

    /// <summary>Fills tokens with texts: the digit at the eighth place says which. One without a text disappears.</summary>
    public static string ParserDescription(
        string text, string? param0, string? param1 = null, string? param2 = null, string? param3 = null, string? param4 = null)
    {
        string?[] values = [param0, param1, param2, param3, param4];
        for (int at; (at = text.IndexOf(TextToken, StringComparison.Ordinal)) >= 0 && at + TextTokenLength <= text.Length;)
        {
            string token = text.Substring(at, TextTokenLength);
            int which = token[TextDigit] - '0';
            text = text.Replace(token, which >= 0 && which < values.Length ? values[which] ?? "" : "");
        }
        return text;
    }
}
