using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>The numbers that rise from whoever is hurt.</summary>
public static class FlyHPManager
{
    public static Transform? flyHPItemRoot;

    public static void Initialize() { }
    public static void Visualize() { }
    public static void ClearFlyHP() { }

    public static void ShowFlyHP(Vector3 startPos, BigInteger damage, bool isCrit) { }
}
