using System.Globalization;
using System.Numerics;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>A member of the cast: a rig wearing coloured parts. Its pictures are read when it is first shown.</summary>
public sealed class Figure
{
    /// <summary>A hero of 170 picture units stands about 0.7 high in the world.</summary>
    public const float UnitsPerWorld = 250;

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

        looks[0] = Coloured(key) ?? throw new InvalidDataException($"{line.Key}: no picture {key}");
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
        var joints = new JointState[Rig.Joints.Count];
        var places = new Matrix3x2[joints.Length];
        joints.AsSpan().Fill(JointState.Rest);
        Place(joints, places);

        SKRect body = SKRect.Empty, all = SKRect.Empty;
        for (int i = 0; i < joints.Length; i++)
        {
            if (PartKeys[i] is not { } key || pictures.Find(key) is not { } picture) continue;
            SKRect bounds = SKRect.Empty;
            Matrix3x2 matrix = PictureMatrix(picture, i) * places[i];
            ReadOnlySpan<Vector2> corners = [new(0, 0), new(picture.Width, 0), new(0, picture.Height), new(picture.Width, picture.Height)];
            foreach (Vector2 corner in corners)
            {
                Vector2 p = Vector2.Transform(corner, matrix);
                var point = new SKRect(p.X, p.Y, p.X + 1e-5f, p.Y + 1e-5f);
                bounds = bounds.IsEmpty ? point : SKRect.Union(bounds, point);
            }

            if (Rig.Joints[i].Solid) body = body.IsEmpty ? bounds : SKRect.Union(body, bounds);
            if (Rig.Joints[i].Part != "weapon") all = all.IsEmpty ? bounds : SKRect.Union(all, bounds);
        }

        // A hand's place at the moment of contact, since that is when the bullet is seen to leave.
        if (Animations.TryGetValue("attack", out FigureAnimation? attack))
        {
            attack.Sample(attack.Contact, joints);
            Place(joints, places);
        }

        // The outline of the soles reaches into the ground; things in flight have no ground.
        if (!Rig.Joints[0].Centred) body.Top = MathF.Max(0, body.Top);
        return new FigureInfo(new Vector2(body.MidX, all.Bottom + 0.03f), places[Rig.Muzzle].Translation,
            new Vector2(body.MidX, body.Top + body.Height * 0.45f), new Vector2(body.Left, body.Top), new Vector2(body.Width, body.Height));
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
