using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>
/// Picks the units that an operation acts on. A radius reaches as far as its square: see <see cref="UnitManager"/>.
/// </summary>
public static class GetSkillTarget
{
    private const TargetEntityType Fighters = TargetEntityType.Hero | TargetEntityType.Enemy;

    public static UnitList GetTarget(Combat caster, Vector2 targetPos, Combat? curTarget, TargetSelector selector) =>
        GetTarget(caster, targetPos, curTarget, selector.Center, selector.Radius, selector.TargetTypes, selector.TargetFilterTypes);

    public static UnitList GetTarget(Combat caster, Vector2 targetPos, Combat? curTarget,
        TargetSelectorType center, float radius, TargetEntityType entity, TargetFilterType filter)
    {
        // Whom a shot has hit is meant, whoever that is.
        if (center == TargetSelectorType.Target && curTarget != null && radius <= 0)
            return UnitList.Empty().Only(radius == 0 ? curTarget : null);
        UnitList found = center switch
        {
            TargetSelectorType.Caster => GetTarget(caster.GetPosition(), radius, entity),
            TargetSelectorType.Target => GetTarget(curTarget?.GetPosition() ?? targetPos, radius, entity),
            TargetSelectorType.Point => GetTarget(targetPos, radius, entity),
            _ => UnitList.Empty(),
        };
        return found.Count <= 1 ? found : filter switch
        {
            TargetFilterType.ClosetDis => found.Only(UnitManager.GetCloserUnitToTarget(caster, found)),
            TargetFilterType.RandomTarget or TargetFilterType.FarthestDis or TargetFilterType.HealthMin => found.Only(AnyOf(found)),
            _ => found,
        };
    }

    /// <summary>The living units of these kinds around a point.</summary>
    public static UnitList GetTarget(Vector2 center, float radius, TargetEntityType entity)
    {
        UnitList found = UnitManager.GetUnitsByDistance(center, radius, true);
        if (found.Count > 0 && !IsSupported(entity)) LogUtil.Error($"TargetSelector：暂不处理类型为{entity}的单位!");
        for (int i = found.Count - 1; i >= 0; i--)
            if (!IsOfKind(found[i], entity)) found.RemoveAt(i);
        return found;
    }

    /// <summary>Only the hero and enemies are told apart.</summary>
    public static bool IsSupported(TargetEntityType entity) => (entity & ~Fighters) == 0;

    /// <summary>Kinds that cannot be told apart take in everybody.</summary>
    private static bool IsOfKind(Combat unit, TargetEntityType entity) => !IsSupported(entity) || unit.unitType switch
    {
        UnitTypes.Hero => (entity & TargetEntityType.Hero) != 0,
        UnitTypes.Enemy => (entity & TargetEntityType.Enemy) != 0,
        _ => false,
    };

    /// <summary>One of them by chance, none of none.</summary>
    public static T? AnyOf<T>(IReadOnlyList<T> all) where T : class => all.Count == 0 ? null : all[Chance.Fight.Range(0, all.Count)];
}
