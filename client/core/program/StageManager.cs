namespace Kestrune.Client;

/// <summary>Holds the current stage and switches at once, even from inside a message handler.</summary>
public sealed class StageManager
{
    private IStage? _curStage;

    public static StageManager Ins { get; private set; } = new();

    /// <summary>The new stage is current before it is entered, so it is updated while its scene still loads.</summary>
    public T EnterStage<T>() where T : IStage, new()
    {
        IStage? old = _curStage;
        _curStage = null;
        old?.Exit();
        var stage = new T();
        _curStage = stage;
        stage.Enter();
        return stage;
    }

    public void Update() => _curStage?.Update();
    public void FixedUpdate() => _curStage?.FixedUpdate();
    public IStage? GetCurStage() => _curStage;

    public bool IsAtLogin => _curStage is LoginStage;

    /// <summary>Forgets the stage without leaving it, for the next test.</summary>
    public static void Clear() => Ins = new StageManager();
}
