using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>An effect that stands at a point or rides on a unit for a while, perhaps after a delay.</summary>
/// <param name="follow">Whom it rides on, none for a fixed point.</param>
public sealed class ParticleEntity(int id, EffectKind kind, Combat? follow, Vector2 offset, float duration, float delay, float timeScale)
    : ModelEntity
{
    /// <summary>Seconds up to which nobody sees at what pace an effect plays.</summary>
    private const float Brief = 1;

    private float timer, delayTimer;

    /// <summary>Its slot in the pool.</summary>
    public int particleId { get; } = id;

    /// <summary>Seconds for which it has been seen.</summary>
    public float Age => duration - timer;

    public override void Initialize(Vector2 pos)
    {
        base.Initialize(pos + offset);
        timer = duration;
        delayTimer = MathF.Max(0, delay);
        if (delayTimer > 0) ShowModel(false);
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
        foreach (Keyframes keys in model.GetComponentsInChildren<Keyframes>()) keys.Playback = timeScale;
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
