using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>One of five places beside the hero, perhaps empty. Whoever stands there cannot be hurt and walks with him.</summary>
public abstract class EscortEntity : Combat
{
    /// <summary>Whoever is taller is drawn smaller, though never so much that he would not stand out.</summary>
    private const float RoomyHeight = 0.55f;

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

    protected override void LoadVertexData()
    {
        base.LoadVertexData();
        float height = EntityVertexMgr.Ins.GetEntityCollider(modelName)?.top.Y ?? RoomyHeight;
        MakeRoom(MathF.Min(1, MathF.Sqrt(RoomyHeight / height)));
    }

    protected void Activate(bool active)
    {
        IsActive = active;
        ShowModel(active);
        if (active) attrComp.CalculateAllAttribute();
        else attackComp?.StopAttack();
    }
}
