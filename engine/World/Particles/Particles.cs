using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// Throws many small pictures: sparks, smoke, coins. An effect is a template with a few of these. Each starts afresh
/// whenever its object is shown, works in the world and in views alike, and draws its chances from the stream for looks.
/// Lengths are in picture units: 100 are one world unit, or 100 units of the canvas.
/// </summary>
public sealed class Particles : Component
{
    private struct Particle
    {
        public Vector2 Position, Velocity;
        public float Age, Life, Size, Turn, Spin;
    }

    private static readonly float[] _unchanged = [1];
    private static readonly Color[] _untinted = [Color.White];

    private Particle[] _all = new Particle[8];
    private double _time;  // a float would stand still after some days of snow
    private float _owed;
    private int _bursts;
    private float _largest = 1;
    private Sprite? _sprite;

    // ---- What is thrown

    public string Picture
    {
        get => _sprite?.Key ?? "";
        set => _sprite = Sprites.Find(value);
    }

    /// <summary>Size at birth against the drawn picture, between two numbers.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    /// <summary>Factors of the size over the life, at even distances: "0.3 1 0" pops up and shrinks away.</summary>
    public float[] Swell
    {
        get;
        set
        {
            field = value;
            _largest = value.Max();
        }
    } = _unchanged;

    /// <summary>Colours over the life, at even distances; the picture is tinted with them.</summary>
    public Color[] Colours { get; set; } = _untinted;

    public Look Look { get; set; }

    // ---- When

    /// <summary>Seconds before the first one.</summary>
    public float Delay { get; set; }

    /// <summary>Seconds that have passed when it is first seen, so that snow falls already.</summary>
    public float Warm { get; set; }

    /// <summary>How many start at once.</summary>
    public int Burst { get; set; }

    /// <summary>Seconds after which the burst comes again; 0 for a single one.</summary>
    public float Every { get; set; }

    /// <summary>How many start each second, beside the bursts.</summary>
    public float Rate { get; set; }

    /// <summary>Seconds for which new ones start; 0 for as long as the object is shown.</summary>
    public float Duration { get; set; }

    /// <summary>Seconds each one lives, between two numbers.</summary>
    public Vector2 Life { get; set; } = Vector2.One;

    // ---- Where from and where to

    /// <summary>They start within this distance to the right and left, above and below.</summary>
    public Vector2 Area { get; set; }

    /// <summary>They start on a circle this far out, in the direction in which they fly.</summary>
    public float Radius { get; set; }

    /// <summary>Picture units a second, between two numbers; less than 0 flies inwards.</summary>
    public Vector2 Speed { get; set; }

    /// <summary>Degrees, counter-clockwise from the right.</summary>
    public float Angle { get; set; } = 90;

    /// <summary>Degrees over which the directions are spread.</summary>
    public float Spread { get; set; }

    /// <summary>Picture units a second by which they fall faster each second.</summary>
    public float Gravity { get; set; }

    /// <summary>The part of the speed lost each second.</summary>
    public float Drag { get; set; }

    /// <summary>Degrees at birth, between two numbers.</summary>
    public Vector2 Turn { get; set; }

    /// <summary>Degrees a second, between two numbers.</summary>
    public Vector2 Spin { get; set; }

    /// <summary>Points in the direction of flight.</summary>
    public bool Aligned { get; set; }

    /// <summary>Once born, they stay behind when the object moves on, as smoke does. Only in the world.</summary>
    public bool Stay { get; set; }

    // ---- Where it is drawn, in the world

    public int Layer { get; set; }
    public int Order { get; set; }

    /// <summary>How fast time runs for it.</summary>
    public float Playback { get; set; } = 1;

    public int Count { get; private set; }

    /// <summary>False once nothing flies and nothing more will come.</summary>
    public bool IsPlaying => Count > 0 || _time < Delay || IsStreaming || HasBurstsLeft;

    private bool IsStreaming => Rate > 0 && IsOpen(_time);

    private bool HasBurstsLeft => Burst > 0 && (_bursts == 0 || Every > 0 && IsOpen(NextBurst));
    private double NextBurst => Delay + _bursts * (double)Every;

    private bool IsInView => Transform is RectTransform;

    /// <summary>Starts all particles of an effect again, its children's, too.</summary>
    public static void Restart(GameObject effect)
    {
        if (effect.GetComponent<Particles>() is { } own) own.Restart();
        for (int i = 0; i < effect.Transform.ChildCount; i++) Restart(effect.Transform.GetChild(i).GameObject);
    }

    /// <summary>Sets the speed at which an effect and its children play.</summary>
    public static void SetPlayback(GameObject effect, float speed)
    {
        if (effect.GetComponent<Particles>() is { } own) own.Playback = speed;
        for (int i = 0; i < effect.Transform.ChildCount; i++) SetPlayback(effect.Transform.GetChild(i).GameObject, speed);
    }

    public void Restart()
    {
        (_time, _owed) = (0, 0);
        Count = _bursts = 0;
        // What starts at once is there in the very first picture.
        Advance(0);
        for (float passed = 0; passed < Warm; passed += 0.1f) Advance(0.1f / Playback);
    }

    protected internal override void Awake()
    {
        if (IsInView)
        {
            GameObject.GetOrAddComponent<ParticleGraphic>().Particles = this;
            return;
        }
        var renderer = GameObject.GetOrAddComponent<ParticleRenderer>();
        renderer.Particles = this;
        renderer.Layer = Layer;
        renderer.Order = Order;
    }

    protected internal override void OnEnable() => Restart();

    protected internal override void Update() => Advance(IsInView ? Time.UnscaledDeltaTime : Time.DeltaTime);

    private void Advance(float seconds)
    {
        seconds *= Playback;
        int living = 0;
        float kept = Math.Max(0, 1 - Drag * seconds);
        for (int i = 0; i < Count; i++)
        {
            ref Particle it = ref _all[i];
            it.Age += seconds;
            if (it.Age >= it.Life) continue;
            it.Velocity.Y -= Gravity * seconds;
            it.Velocity *= kept;
            it.Position += it.Velocity * seconds;
            it.Turn += it.Spin * seconds;
            // Moving up instead of swapping keeps the order in which they cover each other.
            if (living != i) _all[living] = it;
            living++;
        }
        Count = living;
        _time += seconds;
        Emit(seconds);
    }

    // Half a microsecond of tolerance: 25 frames of 0.02 s are 0.5 s, whatever their sum says.
    private bool IsOpen(double time) => Duration <= 0 || time < Delay + Duration - 5e-7;

    private void Emit(float seconds)
    {
        if (_time < Delay) return;
        while (HasBurstsLeft && NextBurst <= _time)
        {
            for (int i = 0; i < Burst; i++) Throw((float)(_time - NextBurst));
            _bursts++;
        }

        if (Rate <= 0 || !IsOpen(_time)) return;
        _owed += Math.Min(seconds, (float)(_time - Delay)) * Rate;
        // Ages differ within a frame, or a slow one would throw clumps.
        for (; _owed >= 1; _owed--) Throw((_owed - 1) / Rate);
    }

    private void Throw(float age)
    {
        IRandom chance = Chance.Looks;
        float life = Between(Life);
        if (age >= life) return;
        if (Count == _all.Length) Array.Resize(ref _all, Count * 2);

        float angle = Angle + (chance.Value - 0.5f) * Spread;
        (float sin, float cos) = MathF.SinCos(angle * (MathF.PI / 180));
        var direction = new Vector2(cos, sin);
        Vector2 position = direction * Radius + new Vector2((chance.Value * 2 - 1) * Area.X, (chance.Value * 2 - 1) * Area.Y);
        Vector2 velocity = direction * Between(Speed);
        if (Stay && !IsInView)
        {
            Matrix3x2 world = Transform.WorldMatrix;
            position = Vector2.Transform(position / ParticleRenderer.PictureUnits, world) * ParticleRenderer.PictureUnits;
            velocity = Vector2.TransformNormal(velocity, world);
        }
        ref Particle it = ref _all[Count++];
        it = new Particle
        {
            Position = position + velocity * age,
            Velocity = velocity,
            Age = age,
            Life = life,
            Size = Between(Size),
            Turn = Between(Turn),
            Spin = Between(Spin),
        };
    }

    private static float Between(Vector2 range) => range.X == range.Y ? range.X : Chance.Looks.Range(range.X, range.Y);

    /// <summary><paramref name="toCanvas"/> takes picture units to the canvas.</summary>
    internal void Draw(DrawList list, in Matrix3x2 toCanvas, float alpha)
    {
        if (_sprite == null) return;
        // Also before the first is born, so that its picture is there by then.
        TextureRegion region = _sprite.Region(toCanvas.ScaleAlongX() * Size.Y * _largest * Screen.PixelsPerUnit);
        if (region.IsEmpty) return;

        var pivot = _sprite.Picture.Pivot;
        var area = new Box(-pivot.X, pivot.Y - _sprite.Height, _sprite.Width, _sprite.Height);
        for (int i = 0; i < Count; i++)
        {
            ref Particle it = ref _all[i];
            float age = it.Age / it.Life;
            Color colour = At(Colours, age);
            if (alpha < 1) colour = colour.WithAlpha(colour.A / 255f * alpha);
            float size = it.Size * At(Swell, age);
            if (colour.A == 0 || size <= 0) continue;
            float turn = it.Turn * (MathF.PI / 180) + (Aligned ? MathF.Atan2(it.Velocity.Y, it.Velocity.X) : 0);
            (float sin, float cos) = MathF.SinCos(turn);
            var place = new Matrix3x2(cos * size, sin * size, -sin * size, cos * size, it.Position.X, it.Position.Y);
            list.Quad(place * toCanvas, area, region, colour, Look);
        }
    }

    private static float At(float[] keys, float age)
    {
        (float before, float after, float share) = Around(keys, age);
        return float.Lerp(before, after, share);
    }

    private static Color At(Color[] keys, float age)
    {
        (Color before, Color after, float share) = Around(keys, age);
        return Color.Lerp(before, after, share);
    }

    /// <summary>The two keys between which an age lies, and how far it is from the first to the second.</summary>
    private static (T Before, T After, float Share) Around<T>(T[] keys, float age)
    {
        float place = age * (keys.Length - 1);
        int before = (int)place;
        return (keys[before], keys[Math.Min(before + 1, keys.Length - 1)], place - before);
    }
}
