using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Sparks, bursts and glows that last for a while.</summary>
public static class ParticleManager
{
    public static Transform? particleRoot;

    public static void Initialize() { }
    public static void Simulate() { }
    public static void Visualize() { }
    public static void ClearAll() { }
    public static void Deactive() => particleRoot = null;

    public static void CreateParticleAtPoint(Vector2 pos, Vector2 offset, string key, float duration, float delay) { }
    public static void CreateParticleAtTarget(Combat target, Vector2 offset, string key, float duration, float delay) { }
}
