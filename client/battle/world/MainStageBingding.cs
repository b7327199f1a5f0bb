namespace Kestrune.Client;

/// <summary>The parts of the battle's scene that the battle hangs its models on.</summary>
public sealed class MainStageBingding : Component
{
    public Camera mainCamera { get; private set; } = null!;
    public Transform heroRoot { get; private set; } = null!;
    public Transform sceneRoot { get; private set; } = null!;
    public Transform enemyRoot { get; private set; } = null!;
    public Transform effectRoot { get; private set; } = null!;

    /// <summary>Where the five companions stand, seen from the hero.</summary>
    public Transform[] partnerOffset { get; private set; } = [];

    protected override void Awake()
    {
        mainCamera = Find(nameof(mainCamera)).GetComponent<Camera>()!;
        heroRoot = Find(nameof(heroRoot));
        sceneRoot = Find(nameof(sceneRoot));
        enemyRoot = Find(nameof(enemyRoot));
        effectRoot = Find(nameof(effectRoot));
        partnerOffset = [.. Find(nameof(partnerOffset)).Children];
    }

    private Transform Find(string name) =>
        Transform.Find(name) ?? throw new InvalidOperationException($"The battle's scene has no {name}");
}
