using System.Globalization;
using System.Numerics;

namespace Kestrune.Engine;

/// <summary>A member of the cast: a rig wearing coloured parts. Its pictures are read when it is first shown.</summary>
public sealed class Figure
{
    /// <summary>A hero of 170 picture units stands about 0.7 high in the world.</summary>
    public const float UnitsPerWorld = 250;

    /// <summary>World units from the head to what floats over it, and the share of the body's height at which others aim.</summary>
    private const float AboveHead = 0.03f, AimHeight = 0.45f;

    private readonly Lazy<Picture?[][]> _pictures;
    private readonly Lazy<FigureInfo> _info;
    private readonly Matrix3x2[] _stances;

    internal Figure(CastLine line, Rig rig, PictureLibrary pictures)
    {
        Key = line.Key;
        Rig = rig;
        FacesLeft = line.FacesLeft;
        TrailColour = line.Words.TryGetValue("#trail", out string? trail) ? Color.Parse(trail) : new Color(255, 255, 255, 170);
        Scale = line.Size / UnitsPerWorld;
        Animations = StyledAnimations(rig, line.AttackStyle);
        PartKeys = rig.Joints.Select(joint => line.PartOf(joint)).ToArray();
        Fits = rig.Joints.Select(line.FitOf).ToArray();
        _stances = rig.Joints.Select(line.StanceOf).ToArray();
        _pictures = new(() => PartKeys.Select(key => Looks(key, line, pictures)).ToArray());
        _info = new(() => Measure(pictures));
    }

    public string Key { get; }
    public Rig Rig { get; }

    /// <summary>Foes are posed looking left.</summary>
    public bool FacesLeft { get; }

    /// <summary>World units a picture unit.</summary>
    public float Scale { get; }

    public FigureInfo Info => _info.Value;

    /// <summary>Things in flight have no ground below them.</summary>
    public bool CastsShadow => !Rig.Joints[0].Centred;

    /// <summary>Of the ribbon behind a thing in flight.</summary>
    public Color TrailColour { get; }

    /// <summary>The rig's animations by the names that everyone shares, in the style of this figure.</summary>
    public IReadOnlyDictionary<string, FigureAnimation> Animations { get; }

    /// <summary>Picture keys by joint, without colours; none where nothing hangs.</summary>
    public IReadOnlyList<string?> PartKeys { get; }

    /// <summary>Size and turn of each joint's picture.</summary>
    internal Matrix3x2[] Fits { get; }

    /// <summary>Pictures by joint and face.</summary>
    internal Picture?[][] Pictures => _pictures.Value;

    /// <summary>Every picture the figure can show, for an atlas that wants them before the fight.</summary>
    public IEnumerable<Picture> AllPictures => Pictures.SelectMany(looks => looks).OfType<Picture>().Distinct();

    /// <summary>An archer's "attack" is the rig's "attack-shoot".</summary>
    private static IReadOnlyDictionary<string, FigureAnimation> StyledAnimations(Rig rig, string? style)
    {
        if (style == null) return rig.Animations;
        var plain = rig.Animations.Where(a => !a.Key.Contains('-'));
        return plain.ToDictionary(a => a.Key, a => rig.Animations.GetValueOrDefault($"{a.Key}-{style}", a.Value));
    }

    private static Picture?[] Looks(string? key, CastLine line, PictureLibrary pictures)
    {
        var looks = new Picture?[Rig.Faces.Length];
        if (key == null) return looks;

        looks[0] = Coloured(key) ?? throw new InvalidDataException($"{line.Place}: no picture {key}");
        // Faces may be a part's own or shared by its whole kind.
        string folder = key[..(key.LastIndexOf('/') + 1)];
        for (int i = 1; i < looks.Length; i++)
            looks[i] = Coloured($"{key}-{Rig.Faces[i]}") ?? Coloured(folder + Rig.Faces[i]) ?? looks[0];
        return looks;

        // Only the colours a picture has go into its key, so that figures share what looks alike.
        Picture? Coloured(string name)
        {
            if (pictures.Find(name) is not { } plain) return null;
            IEnumerable<string> changes = line.Colours.Where(c => plain.Colours.Contains(c.Key)).Select(c => $"{c.Key}={c.Value}");
            // One hand drew them all: a giant has no thicker outline than a hero.
            if (line.Size > 1.2f) changes = changes.Append(string.Create(CultureInfo.InvariantCulture, $"line={1.2f / line.Size:0.##}"));
            string query = string.Join('&', changes);
            return query == "" ? plain : pictures.Find($"{name}?{query}");
        }
    }

    private FigureInfo Measure(PictureLibrary pictures)
    {
        Matrix3x2[] places = PlacesAtRest();
        Box body = BoundsOf(joint => joint.Solid), all = BoundsOf(joint => joint.Part != "weapon");
        // The outline of the soles reaches into the ground; things in flight have no ground.
        if (CastsShadow && body.Y < 0) body = body with { Y = 0, Height = body.Top };
        return new FigureInfo(
            Head: new Vector2(body.Center.X, all.Top + AboveHead),
            Muzzle: PlacesAtContact()[Rig.Muzzle].Translation,
            Centre: new Vector2(body.Center.X, body.Y + body.Height * AimHeight),
            BoxCorner: new Vector2(body.X, body.Y),
            BoxSize: new Vector2(body.Width, body.Height),
            Reach: MathF.Max(-all.X, all.Right));

        Box BoundsOf(Predicate<Joint> counts)
        {
            Box? bounds = null;
            for (int i = 0; i < places.Length; i++)
            {
                if (!counts(Rig.Joints[i]) || PartKeys[i] is not { } key || pictures.Find(key) is not { } picture) continue;
                Box part = new Box(0, 0, picture.Width, picture.Height).Transform(PictureMatrix(picture, i) * places[i]);
                bounds = bounds?.Union(part) ?? part;
            }
            return bounds ?? default;
        }
    }

    internal Matrix3x2[] PlacesAtRest() => PlacesIn(null, 0);

    /// <summary>At the moment of an attack's contact, which is when a bullet is seen to leave.</summary>
    private Matrix3x2[] PlacesAtContact() =>
        Animations.TryGetValue("attack", out FigureAnimation? attack) ? PlacesIn(attack, attack.Contact) : PlacesAtRest();

    private Matrix3x2[] PlacesIn(FigureAnimation? animation, float time)
    {
        var joints = new JointState[Rig.Joints.Count];
        var places = new Matrix3x2[joints.Length];
        Array.Fill(joints, JointState.Rest);
        animation?.Sample(time, joints);
        Place(joints, places);
        return places;
    }

    /// <summary>From joint states to places in the world.</summary>
    internal void Place(ReadOnlySpan<JointState> states, Span<Matrix3x2> places)
    {
        var ground = Matrix3x2.CreateScale(FacesLeft ? -Scale : Scale, Scale);
        for (int i = 0; i < places.Length; i++)
        {
            Joint joint = Rig.Joints[i];
            ref readonly JointState state = ref states[i];
            (float sin, float cos) = MathF.SinCos((state.Turn + joint.Turn) * (MathF.PI / 180));
            var local = new Matrix3x2(cos * state.Stretch.X, sin * state.Stretch.X, -sin * state.Stretch.Y, cos * state.Stretch.Y, 0, 0);
            local *= _stances[i];
            local.Translation += joint.At + state.Move;
            places[i] = local * (joint.Parent < 0 ? ground : places[joint.Parent]);
        }
    }

    /// <summary>From picture units, y down, to the joint the picture hangs on.</summary>
    internal Matrix3x2 PictureMatrix(Picture picture, int joint) =>
        (Rig.Joints[joint].Centred
            ? new Matrix3x2(1, 0, 0, -1, -picture.Width / 2, picture.Height / 2)
            : new Matrix3x2(1, 0, 0, -1, -picture.Pivot.X, picture.Pivot.Y)) * Fits[joint];
}
