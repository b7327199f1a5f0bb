using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Sparks, bursts and glows that last for a while. Whoever makes one never looks after it again.</summary>
public static class ParticleManager
{
    private static readonly SlotPool<ParticleEntity> _particles = new(static particle => particle.Deactive());
    private static readonly Dictionary<string, EffectKind> _kinds = [];
    private static float _timeScale = 1;

    public static Transform? particleRoot;

    public static void Initialize()
    {
        _particles.Clear();
        // The spare models went with the scene they stood in.
        _kinds.Clear();
        Spares<ParticleEntity>.Clear();
        ChangeParticleSpeed(MainStageMgr.Ins.BattleSpeed);
        EventDispatcher.AddEventListener<float>(EventID.BATTLE_SPEED_CHANGED, ChangeParticleSpeed);
    }

    /// <summary>For effects to come. Even a paused battle lets them end, or they would stand there until it goes on.</summary>
    private static void ChangeParticleSpeed(float speed) => _timeScale = MathF.Max(speed, 1);

    public static ParticleEntity CreateParticleAtPoint(Vector2 pos, Vector2 offset, string key, float duration, float delay) =>
        Create(null, pos, offset, key, duration, delay);

    public static ParticleEntity CreateParticleAtTarget(Combat target, Vector2 offset, string key, float duration, float delay) =>
        Create(target, target.GetPosition(), offset, key, duration, delay);

    private static ParticleEntity Create(Combat? follow, Vector2 pos, Vector2 offset, string key, float duration, float delay)
    {
        if (!_kinds.TryGetValue(key, out EffectKind? kind)) _kinds[key] = kind = new EffectKind();
        int id = _particles.GenerateId();
        ParticleEntity particle = Spares<ParticleEntity>.Take();
        particle.Prepare(id, kind, follow, offset, duration, delay, _timeScale);
        particle.SetModelParent(particleRoot);
        if (kind.Admits(particle)) particle.SetModelName(key);
        particle.Initialize(pos);
        _particles.Put(id, particle);
        if (particle.GetModelName() == null) particle.Vanish();
        return particle;
    }

    /// <summary>They live by frames; a fixed step only takes away those that have ended.</summary>
    public static void Simulate() => _particles.Sweep();

    public static void Visualize()
    {
        for (int i = 0; i < _particles.Top; i++) _particles[i]?.Visualize();
    }

    public static ParticleEntity? GetParticleById(int id) => _particles[id];

    /// <summary>It leaves with the next step.</summary>
    public static void DestroyParticle(ParticleEntity particle) => _particles.End(particle.particleId, particle);

    public static void DestroyParticleById(int id)
    {
        if (_particles[id] is { } particle) DestroyParticle(particle);
    }

    public static void ClearAll() => _particles.Clear();

    public static void Deactive()
    {
        _particles.Clear();
        particleRoot = null;
        EventDispatcher.RemoveEventListener<float>(EventID.BATTLE_SPEED_CHANGED, ChangeParticleSpeed);
    }
}
