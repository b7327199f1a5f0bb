namespace Kestrune.Client;

/// <summary>The parts of the battle's scene that the battle hangs its models on.</summary>
public sealed class MainStageBingding : UIParts
{
    public Camera mainCamera = null!;
    public Transform heroRoot = null!, sceneRoot = null!, enemyRoot = null!, effectRoot = null!, numberRoot = null!;

    /// <summary>Where the five companions stand, seen from the hero.</summary>
    public Transform[] partnerOffset = [];
}
