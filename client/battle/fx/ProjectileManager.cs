/*
 * Creates, moves and ends the shots of the battle, which share one pool and one battle speed.
 * CreateProjectile fills a slot, Simulate moves what is in the slots and then sweeps, and
 * Visualize draws by frames. Initialize comes before the first shot and Deactive at the end, since
 * they add and remove the listener for the battle speed.
 */
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Everything that flies. When the sky is full, the first shot in it makes room for a new one.</summary>
public static class ProjectileManager
{
    private const int MaxCount = 1024;

    private static readonly SlotPool<Projectile> _projectiles = new(static projectile => projectile.Deactive(), MaxCount);
    private static float _timeScale = 1;

    public static Transform? projectileRoot;

    public static void Initialize()
    {
        _projectiles.Clear();
        Spares<BezierProjectileEntity>.Clear();
        Spares<ProjectileShadowEntity>.Clear();
        _timeScale = MainStageMgr.Ins.BattleSpeed;
        EventDispatcher.AddEventListener<float>(EventID.BATTLE_SPEED_CHANGED, SpeedChanged);
    }

    private static void SpeedChanged(float timeScale)
    {
        _timeScale = timeScale;
        // Each shot carries its own copy of the speed, so those already in flight have to be told.
        for (int i = 0; i < _projectiles.Top; i++)
            if (_projectiles[i] is { } projectile) projectile.TimeScale = timeScale;
    }

    public static T CreateProjectile<T>(string modelName, Vector2 pos) where T : Projectile, new()
    {
        int id = _projectiles.GenerateId();
        T projectile = Spares<T>.Take();
        (projectile.ProjectileID, projectile.TimeScale) = (id, _timeScale);
        projectile.SetModelParent(projectileRoot);
        projectile.SetModelName(modelName);
        projectile.Initialize(pos);
        // Put in only when it is set up, so that the loops over the slots never meet a half-made
        // shot.
        _projectiles.Put(projectile.ProjectileID, projectile);
        return projectile;
    }

    public static void Simulate()
    {
        // Top is read again on each pass, as a shot may fire others while it moves.
        for (int i = 0; i < _projectiles.Top; i++) _projectiles[i]?.Simulate();
        _projectiles.Sweep();
    }

    public static void Visualize()
    {
        for (int i = 0; i < _projectiles.Top; i++) _projectiles[i]?.Visualize();
    }

    public static void DestroyProjectileById(Projectile projectile) => _projectiles.End(projectile.ProjectileID, projectile);

    /// <summary>Ends all flights without a hit.</summary>
    public static void ClearAllProjectile()
    {
        for (int i = 0; i < _projectiles.Top; i++)
            if (_projectiles[i] is { } projectile) _projectiles.End(i, projectile);
        _projectiles.Sweep();
    }

    /// <summary>Shots in the air that units of this kind have fired.</summary>
    public static int GetAllProjectileCount(UnitTypes unitType)
    {
        int count = 0;
        // An empty slot or a shot without a creator gives null, which equals no kind.
        for (int i = 0; i < _projectiles.Top; i++)
            if (_projectiles[i]?.Creator?.unitType == unitType) count++;
        return count;
    }

    public static void Deactive()
    {
        _projectiles.Clear();
        projectileRoot = null;
        EventDispatcher.RemoveEventListener<float>(EventID.BATTLE_SPEED_CHANGED, SpeedChanged);
    }
}
