using System.Numerics;

namespace Kestrune.Client;

/// <summary>A round hole through the target's corners.</summary>
public sealed class CircleGuide : GuideBase
{
    protected override Vector2 SizeAround(Vector2 target) => new(target.Length());
}
