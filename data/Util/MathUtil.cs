using System.Globalization;

namespace Kestrune.Data;

/// <summary>Short countdown texts, and whole numbers from table texts.</summary>
public static class MathUtil
{
    /// <summary>Minutes and seconds: "1:05".</summary>
    public static string SecondToTime(float time)
    {
        int s = (int)MathF.Round(time);
        return $"{s / 60}:{s % 60:D2}";
    }

    /// <summary>The largest unit alone: "3小时".</summary>
    public static string TimeToString(long time) => time switch
    {
        >= 86400 => $"{time / 86400}天",
        >= 3600 => $"{time / 3600}小时",
        >= 60 => $"{time / 60}分钟",
        _ => $"{time}秒",
    };

    public static int ParseInt(string text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    public static int[] ParseToIntArray(string text, char separator) => Array.ConvertAll(text.Split(separator), ParseInt);

    public static List<int> ParseToIntList(string text, char separator) => [.. ParseToIntArray(text, separator)];
}
