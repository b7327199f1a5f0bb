using System.Numerics;

namespace Kestrune.Client;

/// <summary>Lets a picture grow with a tall window, where its card would else be half empty.</summary>
public sealed class Zoom : Component
{
    /// <summary>The scale at 9:16 and at 9:21.</summary>
    public float Low { get; set; } = 1;
    public float Tall { get; set; } = 1.3f;

    protected override void OnEnable() => Update();

    protected override void Update()
    {
        float scale = float.Lerp(Low, Tall, Screen.Tallness);
        if (Transform.LocalScale.X != scale) Transform.LocalScale = new Vector3(scale, scale, 1);
    }
}
