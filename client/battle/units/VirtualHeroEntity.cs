using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>One of five places for heroes who come along on a raid. They are only seen: their attributes stay 0.</summary>
public sealed class VirtualHeroEntity : Combat
{
    public int index;

    /// <summary>Place relative to the hero.</summary>
    public Vector2 Offset;

    public bool IsActive { get; private set; }

    public bool HasHero => configId != 0;

    public override bool IsAlive() => true;

    public override void Initialize(Vector2 pos)
    {
        base.Initialize(pos);
        unitType = UnitTypes.VirtualHero;
        moveComp = null;
        aiComp = new VirtualHeroAI(this);
    }

    public void EquipHero(int configId)
    {
        if (HeroListConfigTable.Ins.GetConfigItemById(configId) is not { } row) return;
        this.configId = configId;
        SetModelName(row.heroresource);
        ChangeModel();
        SetAttackType(AttackTypes.No_Attack);
    }

    public void UnequipHero()
    {
        SetModelName(null);
        configId = 0;
    }

    public void ActiveHero(bool active)
    {
        IsActive = active;
        ShowModel(active);
        if (!active) attackComp?.StopAttack();
    }
}
