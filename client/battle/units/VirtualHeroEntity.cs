using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>A place for a hero who comes along on a raid. He is only seen: his attributes stay 0.</summary>
public sealed class VirtualHeroEntity : EscortEntity
{
    public bool HasHero => configId != 0;

    public override void Initialize(Vector2 pos)
    {
        base.Initialize(pos);
        unitType = UnitTypes.VirtualHero;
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

    public void ActiveHero(bool active) => Activate(active);
}
