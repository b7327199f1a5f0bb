using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>An entity's place and owner.</summary>
public abstract class EntityBase : IEntity
{
    private IEntity? owner;
    protected Vector2 position;

    /// <summary>The position changed and the model has not followed yet.</summary>
    protected bool posChangeBuffer;

    public abstract void Initialize(Vector2 pos);
    public abstract void Simulate();
    public abstract void Visualize();
    public abstract void Deactive();

    public virtual bool IsAlive() => true;
    public virtual bool IsCombat() => false;

    // No entity has a voice of its own: what is heard of a fight goes through BattleSound, which mixes it.
    public virtual void EmitSound(string sound) { }
    public virtual void EmitSoundParams(string sound, int pitch, float volume, float delay) { }
    public virtual void StopSound(string sound) { }

    public Vector2 GetPosition() => position;

    public void SetPosition(Vector2 pos)
    {
        position = pos;
        posChangeBuffer = true;
    }

    public IEntity? GetOwner() => owner;
    public void SetOwner(IEntity? value) => owner = value;
}
