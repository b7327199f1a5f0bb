namespace Kestrune.Skill.SkillSystem;

/// <summary>Where a bonus goes: onto the unit itself, or into what the player's worn treasures or supplies grant.</summary>
public enum ApplySystemType { EntitySystem, StarTreasuresSystem, SuppliesesSystem }

/// <summary>What one modifier currently adds to one attribute.</summary>
internal sealed class AttributeBonus(Combat owner, ApplySystemType system, int attribute, PartnerType kinds, bool passes = false)
{
    private readonly PlayerEntity? _grantee = GameRules.player;
    private long _valueCache;

    /// <summary>
    /// Only the difference is handed on: each change of the player's grants computes the whole party and tells its power.
    /// </summary>
    public void Set(long value)
    {
        long more = value - _valueCache;
        _valueCache = value;
        if (more == 0) return;
        // A player who leaves is forgotten before his units are, and the next one owes them nothing.
        PlayerEntity? player = GameRules.player == _grantee ? _grantee : null;
        if (system == ApplySystemType.EntitySystem) AddToUnit(more);
        else if (system == ApplySystemType.StarTreasuresSystem) player?.AddStarTreasuresSystemEquipdAttr(attribute, more, kinds);
        else player?.AddSuppliesSystemEquipdAttr(attribute, more, kinds);
    }

    private void AddToUnit(long more)
    {
        if (owner.attrComp.GetAttributeById(attribute) is not { } target) return;
        if (passes) target.PassingBonus += more;
        target.AddBonusValue(more);
    }
}
