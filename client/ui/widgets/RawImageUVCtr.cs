/*
 * Shifts the picture's UV position along uvDir frame by frame, and starts again from zero whenever
 * it is enabled.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>Lets the pattern of a <see cref="RawImage"/> drift.</summary>
public sealed class RawImageUVCtr : Component
{
    private RawImage image = null!;

    public Vector2 uvDir { get; set; }

    /// <summary>Pictures a second.</summary>
    public float uvSpeed { get; set; }

    protected override void Awake() => image = GetComponent<RawImage>()!;

    protected override void OnEnable() => image.UvPosition = Vector2.Zero;

    protected override void Update()
    {
        // Normalized, so the length of uvDir does not matter; normalizing a zero vector would give
        // NaN.
        if (uvDir != Vector2.Zero) image.UvPosition += Vector2.Normalize(uvDir) * uvSpeed * Time.DeltaTime;
    }
}
