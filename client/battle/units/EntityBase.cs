using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// Whatever takes part in the battle: a point on its plane with an owner, stepped by its manager. x grows to the right,
/// where the party walks.
/// </summary>
public abstract class EntityBase
{
    private EntityBase? owner;
    protected Vector2 position;

    /// <summary>The position changed and the model has not followed yet.</summary>
    protected bool posChangeBuffer;

    public abstract void Initialize(Vector2 pos);

    /// <summary>One fixed step.</summary>
    public abstract void Simulate();

    /// <summary>One frame.</summary>
    public abstract void Visualize();

    public abstract void Deactive();

    public virtual bool IsAlive() => true;

    public Vector2 GetPosition() => position;

    public void SetPosition(Vector2 pos)
    {
        position = pos;
        posChangeBuffer = true;
    }

    public EntityBase? GetOwner() => owner;
    public void SetOwner(EntityBase? value) => owner = value;
}
