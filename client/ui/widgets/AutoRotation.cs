namespace Kestrune.Client;

/// <summary>Turns for ever: rays, spinners.</summary>
public sealed class AutoRotation : Component
{
    /// <summary>Degrees a second, counter-clockwise.</summary>
    public float speed { get; set; } = 30;

    protected override void Update() => Transform.LocalRotation = (Transform.LocalRotation + Time.DeltaTime * speed) % 360;
}
