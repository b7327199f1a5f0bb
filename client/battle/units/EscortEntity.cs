using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>One of five places beside the hero, perhaps empty. Whoever stands there cannot be hurt and walks with him.</summary>
public abstract class EscortEntity : Combat
{
    public int index;

    /// <summary>Place relative to the hero.</summary>
    public Vector2 Offset;

    public bool IsActive { get; private set; }

    public override bool IsAlive() => true;

    public override void Initialize(Vector2 pos)
    {
        base.Initialize(pos);
        moveComp = null;
        Activate(false);
    }

    protected void Activate(bool active)
    {
        IsActive = active;
        ShowModel(active);
        if (active) attrComp.CalculateAllAttribute();
        else attackComp?.StopAttack();
    }
}
