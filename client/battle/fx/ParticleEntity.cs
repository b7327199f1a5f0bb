using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>An effect that stands at a point or rides on a unit for a while, perhaps after a delay.</summary>
/// <remarks>Once it has ended it becomes another effect, so nobody may keep it.</remarks>
public sealed class ParticleEntity : ModelEntity
{
    /// <summary>Seconds up to which nobody sees at what pace an effect plays.</summary>
    private const float Brief = 1;

    private static readonly List<Keyframes> _keyframes = [];

    private EffectKind kind = null!;
    private Combat? follow;
    private Vector2 offset;
    private float duration, timeScale, timer, delayTimer;

    /// <summary>Its slot in the pool.</summary>
    public int particleId { get; private set; }

    /// <summary>Seconds for which it has been seen.</summary>
    public float Age => duration - timer;

    /// <param name="follow">Whom it rides on, none for a fixed point.</param>
    public void Prepare(int id, EffectKind kind, Combat? follow, Vector2 offset, float duration, float delay, float timeScale)
    {
        (particleId, this.kind, this.follow, this.offset) = (id, kind, follow, offset);
        (this.duration, this.timeScale) = (duration, timeScale);
        (timer, delayTimer) = (duration, MathF.Max(0, delay));
    }

    public override void Initialize(Vector2 pos)
    {
        base.Initialize(pos + offset);
        if (delayTimer > 0) ShowModel(false);
    }

    public override void Deactive()
    {
        base.Deactive();
        (follow, _rectBox) = (null, default);
        Spares<ParticleEntity>.Keep(this);
    }

    /// <summary>Ends before its time.</summary>
    public void Vanish()
    {
        ReleaseModel();
        ParticleManager.DestroyParticle(this);
    }

    protected override GameObject? TakeParked(string key) => kind.TakeSpare();

    protected override void Park(string key, GameObject model) => kind.KeepSpare(model);

    protected override void BeforeReleaseModel()
    {
        if (modelName != null) kind.Remove(this);
    }

    /// <summary>An effect that tells a story keeps pace with the battle, or it would be cut off before its end.</summary>
    protected override void OnModelChanged()
    {
        if (duration <= Brief || GetModelGo() is not { } model) return;
        Particles.SetPlayback(model, timeScale);
        model.GetComponentsInChildren(_keyframes);
        foreach (Keyframes keys in _keyframes) keys.Playback = timeScale;
        _keyframes.Clear();
    }

    public override void Visualize()
    {
        float seconds = Time.DeltaTime * timeScale;
        if (follow != null) SetPosition(follow.GetPosition() + offset);
        base.Visualize();
        if (delayTimer > 0)
        {
            delayTimer -= seconds;
            if (delayTimer <= 0) ShowModel(true);
            return;
        }
        timer -= seconds;
        if (timer > 0) return;
        ShowModel(false);
        ParticleManager.DestroyParticle(this);
    }
}
