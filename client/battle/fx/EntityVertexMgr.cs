/*
 * Looks up anchor points and hit boxes by model key, for units and for shots. A unit's key is
 * sought first in the written rows, then in the figure library, and the answer joins the rows, so
 * each key is measured at most once. Shots are never measured: they have a written row or the
 * shared default. Unit lookups write to a plain dictionary, so they belong on one thread.
 */
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// Anchors and collision boxes by model key. They are measured on the drawn figures; the rows written here replace the
/// measured ones where play needs other numbers than the drawing gives.
/// </summary>
public sealed class EntityVertexMgr
{
    private const string Monsters = "Character/Prefab/Monster_Prefab/";

    /// <summary>
    /// A row replaces the measured figure as a whole, so it must give all anchors and the box. A
    /// null value marks a key that was sought in vain.
    /// </summary>
    private readonly Dictionary<string, EntityVertex?> _colliderConfigs = new()
    {
        ["Character/Prefab/Hero_Prefab/Hero_100001_Kai"] = Unit(0, 0.7f, 0.25f, 0.3f, 0, 0.25f, new Box(-0.22f, 0, 0.45f, 0.6f)),
        ["Character/Prefab/Partner_Prefab/Partner_40001"] = Unit(0, 0.55f, 0.25f, 0.25f, 0, 0.2f, new Box(-0.17f, 0, 0.35f, 0.4f)),
        [Monsters + "Monster_zombie_01_10001"] = Unit(0, 0.65f, -0.2f, 0.22f, 0, 0.2f, new Box(-0.19f, 0, 0.35f, 0.5f)),
        [Monsters + "Boss_ranking_01_10001"] = Unit(-0.09f, 1.9f, -1.2f, 0.35f, -0.07f, 0.84f, new Box(-1.08f, 0, 2, 1.5f)),
        ["Character/Prefab/Pet_Skill_Prefab/FX_Skill_70011_attack"] = Unit(0, 1.73f, 0, 0.9f, 0, 1.19f, default),
        ["Effect/Prefab/skill/FX_Skill_70020_hit"] = Unit(0, 0, 0, 0, 0, 0, new Box(-0.8f, 0, 1.6f, 2.5f)),
    };

    private readonly Dictionary<string, ProjectileVertex> _projectilesConfigs = new()
    {
        ["Bullet/Hero_100001_weapon"] = new(new Box(-0.05f, -0.05f, 0.1f, 0.12f), 0.8f),
        ["Bullet/Hero_100005_weapon"] = new(new Box(-0.3f, -0.05f, 0.44f, 0.38f), 2),
        ["Bullet/Partner_40001_weapon"] = new(new Box(-0.05f, -0.05f, 0.1f, 0.1f), 0.8f),
        ["Effect/Prefab/skill/FX_Skill_70010_dandao"] = new(default, 3.5f),
    };

    public static EntityVertexMgr Ins { get; } = new();

    /// <summary>None for a key that the cast does not know.</summary>
    public EntityVertex? GetEntityCollider(string? key)
    {
        if (string.IsNullOrEmpty(key)) return null;
        // A stored null counts as found here, so an unknown key costs only one search.
        if (!_colliderConfigs.TryGetValue(key, out EntityVertex? found))
            _colliderConfigs[key] = found = Cast.Library.Find(key) is { } figure ? Measure(figure.Info) : null;
        return found;
    }

    /// <summary>
    /// Unlike a unit, a shot without a row gets a box 0.1 wide around its position, not null.
    /// </summary>
    public ProjectileVertex GetProjectileCollider(string? key) =>
        key != null && _projectilesConfigs.TryGetValue(key, out ProjectileVertex? found) ? found : ProjectileVertex.Default;

    private static EntityVertex Measure(FigureInfo figure) => new(figure.Head, figure.Muzzle, figure.Centre,
        new Box(figure.BoxCorner.X, figure.BoxCorner.Y, figure.BoxSize.X, figure.BoxSize.Y));

    /// <summary>
    /// The box is corner, then size: -0.22 with width 0.45 reaches from -0.22 to 0.23.
    /// </summary>
    private static EntityVertex Unit(float topX, float topY, float shootX, float shootY, float centerX, float centerY, Box rect) =>
        new(new Vector2(topX, topY), new Vector2(shootX, shootY), new Vector2(centerX, centerY), rect);
}
