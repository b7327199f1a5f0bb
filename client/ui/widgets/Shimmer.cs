namespace Kestrune.Client;

/// <summary>Lets a picture gleam now and then, as long as it is not grey.</summary>
public sealed class Shimmer : Component
{
    private const float Period = 1.8f, GleamSeconds = 0.6f;

    private Graphic _picture = null!;
    private float _time;

    /// <summary>How near to white it comes, up to 255.</summary>
    public float Brightest { get; set; } = 170;

    protected override void Awake() => _picture = GetComponent<Graphic>()!;

    protected override void Update()
    {
        _time = (_time + Time.UnscaledDeltaTime) % Period;
        float gleam = _picture.IsGrey() || _time > GleamSeconds ? 0 : MathF.Sin(MathF.PI * _time / GleamSeconds);
        _picture.Look = _picture.Look with { Flash = (byte)(Brightest * gleam) };
    }
}
