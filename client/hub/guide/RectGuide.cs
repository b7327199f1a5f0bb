using System.Numerics;

namespace Kestrune.Client;

/// <summary>A hole of the target's own shape.</summary>
public sealed class RectGuide : GuideBase
{
    protected override Vector2 SizeAround(Vector2 target) => target;
}
