using System.Globalization;
using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// One line of the cast: "key | hair=spiky cloth=#f0593f size=1.2". A value with '#' is a colour, the rest are parts by
/// their kind or joint. "like=key" starts from another figure, "rig", "size" and "faces" say the obvious, "attack=shoot"
/// picks the way to fight, and "size.head=1.2", "turn.weapon=-60" and "at.face=0,-12" fit one part to its wearer.
/// "grow", "bend" and "move" do the same to a joint with all that hangs on it: they give a figure its build and its stance.
/// </summary>
internal sealed class CastLine
{
    private static readonly string[] _settings = ["like", "rig", "size", "faces", "attack"];
    private static readonly string[] _changes = ["size", "turn", "at", "grow", "bend", "move"];

    private readonly Dictionary<string, string> _words;

    public CastLine(string key, IReadOnlyDictionary<string, string> inherited, string words)
    {
        Key = key;
        _words = new Dictionary<string, string>(inherited);
        foreach (string word in words.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        {
            int equals = word.IndexOf('=');
            if (equals < 1 || equals == word.Length - 1) throw new FormatException($"'{word}' is no name=value");
            (string name, string value) = (word[..equals], word[(equals + 1)..]);
            // Hair is a part as well as a colour.
            _words[value[0] == '#' ? '#' + name : name] = value;
        }

        Colours = _words.Where(w => w.Key[0] == '#').Select(w => KeyValuePair.Create(w.Key[1..], w.Value))
            .OrderBy(c => c.Key, StringComparer.Ordinal).ToArray();
    }

    public string Key { get; }

    /// <summary>File and number, for whoever has to mend it.</summary>
    public string Place { get; set; } = "";

    public IReadOnlyDictionary<string, string> Words => _words;
    public KeyValuePair<string, string>[] Colours { get; }

    public string Rig => _words.GetValueOrDefault("rig", "hero");
    public bool FacesLeft => _words.GetValueOrDefault("faces") == "left";
    public string? AttackStyle => _words.GetValueOrDefault("attack");
    public float Size => Number("size", 1);

    /// <summary>Whether a word before the "=" is a colour, a joint, a kind of part, or one of those above.</summary>
    public static bool Means(string word, Rig rig)
    {
        int dot = word.IndexOf('.');
        string name = word[(dot + 1)..];
        bool isJoint = rig.Joints.Any(joint => joint.Name == name || joint.Part == name);
        return word[0] == '#' || (dot < 0 ? isJoint || _settings.Contains(name) : isJoint && _changes.Contains(word[..dot]));
    }

    /// <summary>The picture that hangs on a joint; "none" takes an inherited part off, "hat/pot" borrows another kind.</summary>
    public string? PartOf(Joint joint)
    {
        if (joint.Part == null) return null;
        string? name = _words.GetValueOrDefault(joint.Name) ?? _words.GetValueOrDefault(joint.Part);
        return name is null or "none" ? null : name.Contains('/') ? $"Figures/{name}" : $"Figures/{joint.Part}/{name}";
    }

    /// <summary>Size, turn and place of the picture alone; what hangs on the joint does not follow.</summary>
    public Matrix3x2 FitOf(Joint joint) => Change(joint, "size", "turn", "at");

    /// <summary>Size, turn and place of the joint, on top of which it is animated.</summary>
    public Matrix3x2 StanceOf(Joint joint) => Change(joint, "grow", "bend", "move");

    private Matrix3x2 Change(Joint joint, string size, string turn, string place)
    {
        float[] at = _words.GetValueOrDefault($"{place}.{joint.Name}", "0,0").Split(',').Select(Parse).ToArray();
        return Matrix3x2.CreateScale(Number($"{size}.{joint.Name}", Number($"{size}.{joint.Part}", 1)))
            * Matrix3x2.CreateRotation(Number($"{turn}.{joint.Name}", 0) * (MathF.PI / 180))
            * Matrix3x2.CreateTranslation(at[0], at[^1]);
    }

    private float Number(string name, float otherwise) =>
        _words.TryGetValue(name, out string? text) ? Parse(text) : otherwise;

    private static float Parse(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
