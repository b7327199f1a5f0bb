using System.Numerics;
using System.Xml.Linq;

namespace Kestrune.Engine;

/// <summary>A joint of a rig; parts hang on joints and move with them.</summary>
/// <param name="Parent">Index of the joint this one hangs on, -1 for the root.</param>
/// <param name="At">Place relative to the parent, in picture units, y up.</param>
/// <param name="Order">Higher is drawn later.</param>
/// <param name="Part">The kind of part that hangs here, which is also its picture folder; none for a bare joint.</param>
/// <param name="Solid">Whether the part belongs to the body that can be hit.</param>
/// <param name="Turn">Degrees by which the part is turned at rest, counter-clockwise.</param>
/// <param name="Centred">Holds its part in the middle instead of at the part's own joint: a sword that flies.</param>
/// <param name="InCrowd">The size of its part where figures stand close: ornaments shrink, and at 0 are left out.</param>
public sealed record Joint(string Name, int Parent, Vector2 At, int Order, string? Part, bool Solid, float Turn, bool Centred,
    float InCrowd);

/// <summary>A tree of joints and the animations that move it. Many figures share one rig.</summary>
public sealed class Rig
{
    /// <summary>Looks that an animation may give a face; a part without such a picture keeps its own.</summary>
    internal static readonly string[] Faces = ["", "blink", "hurt", "dead", "shout"];

    private readonly List<Joint> _joints = [];
    private readonly Dictionary<string, FigureAnimation> _animations = [];

    public Rig(string name, XElement root)
    {
        Name = name;
        AddJoints(root, -1);
        foreach (XElement element in root.Elements("Animation"))
        {
            var animation = new FigureAnimation(element, this);
            _animations.Add(animation.Name, animation);
        }

        DrawOrder = Enumerable.Range(0, _joints.Count).Where(i => _joints[i].Part != null).OrderBy(i => _joints[i].Order).ToArray();
        Muzzle = IndexOf((string?)root.Attribute("muzzle") ?? _joints[0].Name);
        if (Muzzle < 0) throw new FormatException($"{name}: the muzzle is no joint");
    }

    public string Name { get; }

    /// <summary>Parents stand before their children.</summary>
    public IReadOnlyList<Joint> Joints => _joints;

    public IReadOnlyDictionary<string, FigureAnimation> Animations => _animations;

    /// <summary>The joint that bullets leave from.</summary>
    public int Muzzle { get; }

    /// <summary>Joints with parts, the furthest first.</summary>
    internal int[] DrawOrder { get; }

    public int IndexOf(string joint) => _joints.FindIndex(j => j.Name == joint);

    public static Rig Load(string path)
    {
        try
        {
            return new Rig(Path.GetFileNameWithoutExtension(path), XElement.Parse(File.ReadAllText(path)));
        }
        catch (FormatException error)
        {
            throw new InvalidDataException($"{path}: {error.Message}", error);
        }
    }

    private void AddJoints(XElement parent, int parentIndex)
    {
        foreach (XElement element in parent.Elements("Joint"))
        {
            string name = (string)element.Attribute("name")!;
            float[] at = ((string?)element.Attribute("at") ?? "0 0").Split(' ')
                .Select(n => float.Parse(n, System.Globalization.CultureInfo.InvariantCulture)).ToArray();
            _joints.Add(new Joint(name, parentIndex, new Vector2(at[0], at[1]), (int?)element.Attribute("order") ?? 0,
                (string?)element.Attribute("part"), (bool?)element.Attribute("solid") ?? false, (float?)element.Attribute("turn") ?? 0,
                (bool?)element.Attribute("centred") ?? false, (float?)element.Attribute("inCrowd") ?? 1));
            AddJoints(element, _joints.Count - 1);
        }
    }
}
