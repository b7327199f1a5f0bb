using System.Globalization;

namespace Kestrune.Engine;

/// <summary>
/// Keys of one animated value of up to two numbers. Written as "0:0 .12:-30 out .2:60 back .4:0":
/// second, value, and the word for the ease that leads to the key where it is not smooth.
/// </summary>
public sealed class KeyTrack
{
    private static readonly Dictionary<string, Ease> _easeWords = new()
    {
        ["linear"] = Ease.Linear, ["in"] = Ease.InQuad, ["out"] = Ease.OutQuad, ["back"] = Ease.OutBack, ["bounce"] = Ease.OutBounce,
    };

    private readonly float[] _times;
    private readonly float[] _x;
    private readonly float[] _y;
    private readonly Ease[] _eases;

    /// <summary>A track holds at least one key; "1.1,0.9" sets both numbers, "1.1" sets both alike.</summary>
    public KeyTrack(string text)
    {
        List<float> times = [], x = [], y = [];
        List<Ease> eases = [];
        foreach (string word in text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        {
            int colon = word.IndexOf(':');
            if (colon < 0)
            {
                if (eases.Count == 0 || !_easeWords.TryGetValue(word, out Ease ease)) throw new FormatException($"'{word}' is no ease");
                eases[^1] = ease;
                continue;
            }

            string[] values = word[(colon + 1)..].Split(',');
            times.Add(Number(word[..colon]));
            x.Add(Number(values[0]));
            y.Add(Number(values[^1]));
            eases.Add(Ease.InOutSine);
            if (times.Count > 1 && times[^1] < times[^2]) throw new FormatException($"key '{word}' stands before its time");
        }

        if (times.Count == 0) throw new FormatException("a track needs a key");
        (_times, _x, _y, _eases) = (times.ToArray(), x.ToArray(), y.ToArray(), eases.ToArray());
    }

    public float At(float time) => At(time, out _);

    public float At(float time, out float second)
    {
        int next = 0;
        while (next < _times.Length && _times[next] <= time) next++;
        if (next == 0 || next == _times.Length)
        {
            int end = next == 0 ? 0 : next - 1;
            second = _y[end];
            return _x[end];
        }

        float t = Easing.At(_eases[next], (time - _times[next - 1]) / (_times[next] - _times[next - 1]));
        second = _y[next - 1] + (_y[next] - _y[next - 1]) * t;
        return _x[next - 1] + (_x[next] - _x[next - 1]) * t;
    }

    private static float Number(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);
}
