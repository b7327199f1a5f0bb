namespace Kestrune.Client;

/// <summary>A popup with a long list takes the room that a tall screen has to spare.</summary>
public sealed class TallWindow : Component
{
    /// <summary>What it gains at 9:21.</summary>
    private const float Gain = 300;

    private float _gained;

    protected override void OnEnable() => Update();

    protected override void Update()
    {
        float gain = MathF.Round(Gain * Screen.Tallness);
        if (gain == _gained) return;
        Rect.Height += gain - _gained;
        _gained = gain;
    }
}
