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

    public Vector2 GetPosition() => position;

    public void SetPosition(Vector2 pos)
    {
        position = pos;
        posChangeBuffer = true;
    }

    public IEntity? GetOwner() => owner;
    public void SetOwner(IEntity? value) => owner = value;
}
