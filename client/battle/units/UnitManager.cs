using System.Globalization;
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// Makes, steps and ends every fighting unit, and answers who is near. A unit leaves the battle only through here.
/// Distances are compared with the square of the radius, so that a radius of 5 reaches 25 units far: all data count on it.
/// </summary>
public static class UnitManager
{
    private static readonly SlotPool<Combat> _units = new(static unit => unit.Deactive());
    private static float _timeScale = 1;

    /// <summary>Parents of the models.</summary>
    public static Transform? heroRoot, enemyRoot;

    /// <summary>One past the highest slot in use.</summary>
    public static int Top => _units.Top;

    // ---- Life

    public static void Initialize()
    {
        _units.Clear();
        _timeScale = MainStageMgr.Ins.BattleSpeed;
        EventDispatcher.AddEventListener<float>(EventID.BATTLE_SPEED_CHANGED, SpeedChanged);
    }

    private static void SpeedChanged(float timeScale)
    {
        _timeScale = timeScale;
        for (int i = 0; i < _units.Top; i++)
            if (_units[i] is { } unit) unit.TimeScale = timeScale;
    }

    public static void Simulate()
    {
        for (int i = 0; i < _units.Top; i++) _units[i]?.Simulate();
        _units.Sweep();
    }

    public static void Visualize()
    {
        for (int i = 0; i < _units.Top; i++) _units[i]?.Visualize();
    }

    public static void Deactive()
    {
        _units.Clear();
        heroRoot = enemyRoot = null;
        EventDispatcher.RemoveEventListener<float>(EventID.BATTLE_SPEED_CHANGED, SpeedChanged);
    }

    // ---- Making units

    private static T Enter<T>(T unit, Transform? parent, string? model, Vector2 pos) where T : Combat
    {
        unit.unitId = _units.GenerateId();
        unit.TimeScale = _timeScale;
        unit.SetModelParent(parent);
        unit.SetModelName(model);
        unit.Initialize(pos);
        _units.Put(unit.unitId, unit);
        return unit;
    }

    public static HeroEntity CreateHero(int configId) => Enter(new HeroEntity { configId = configId }, heroRoot, null, default);
    public static PartnerEntity CreatePartner(int index) => Enter(new PartnerEntity { index = index }, heroRoot, null, default);
    public static VirtualHeroEntity CreateVirtualHero(int index) =>
        Enter(new VirtualHeroEntity { index = index }, heroRoot, null, default);
    public static SummonsEntity CreateSummon(string modelKey, Vector2 pos) => Enter(new SummonsEntity(), heroRoot, modelKey, pos);

    /// <summary>A summon that lives outside of the pool: whoever asked steps and ends it.</summary>
    public static SummonsEntity CreateSummonNoMgr(string modelKey, Vector2 pos)
    {
        var summon = new SummonsEntity { TimeScale = 0 };
        summon.SetModelParent(heroRoot);
        summon.SetModelName(modelKey);
        summon.Initialize(pos);
        return summon;
    }

    /// <summary>An enemy of the campaign. The mode places it, computes its attributes and fills its health.</summary>
    /// <param name="rescIndex">Which of its looks, −1 for any.</param>
    public static EnemyEntity CreateEnemy(int configId, int rescIndex)
    {
        MainStageEnemyConfig row = MainStageEnemyConfigTable.Ins.GetConfigItemById(configId)!;
        if (rescIndex == -1) rescIndex = Chance.Fight.Range(0, row.EnemyRescId.Count);
        EnemyEntity enemy = CreateEnemyByRescId(row.EnemyRescId[rescIndex], null);
        enemy.configId = configId;
        enemy.IsBoss = row.EnemyType != 1;
        enemy.SetOriginScale(row.Scale / 100f);
        enemy.SetStrength(Big(row.HP), Big(row.Attack), row.AtkSpeed, row.MoveSpeed);
        enemy.GoldAbtain = Big(row.GoldAbtain);
        return enemy;

        static BigInteger Big(string digits) => BigInteger.Parse(digits, CultureInfo.InvariantCulture);
    }

    /// <summary>An enemy with a look and its attack; the caller gives it its numbers.</summary>
    /// <param name="enemy">A special one to be filled in, or none for a common one.</param>
    public static EnemyEntity CreateEnemyByRescId(int rescId, EnemyEntity? enemy)
    {
        EnemyConfig look = EnemyConfigTable.Ins.GetConfigItemById(rescId)!;
        enemy ??= new EnemyEntity();
        enemy.resConfigId = rescId;
        (enemy.BulletShootSFX, enemy.BulletHitSFX) = (look.BulletShootSFX, look.BulletHitSFX);
        Enter(enemy, enemyRoot, look.Resc, default);
        enemy.attrComp.GetAttributeById(AttrId.AtkRange)!.SetIntValue(look.AtkRange);
        enemy.SetAttackType(look.AtkType switch
        {
            0 => AttackTypes.Melee_Attack,
            1 => AttackTypes.Ranged_Attack,
            _ => AttackTypes.No_Attack,
        });
        if (enemy.attackComp is { } attack)
        {
            attack.attackPoint = PerTenThousand.Real(look.DmgTime);
            if (look.AtkType == 1) attack.SetBullet(look.BulletResc, look.BulletHitResc, look.ShootType);
        }
        return enemy;
    }

    // ---- Ending units

    /// <summary>Ends a unit after the current step.</summary>
    public static void RecycleUnit(Combat unit) => _units.End(unit.unitId, unit);

    public static void ClearAllEnemy() => ClearAll(UnitTypes.Enemy);
    public static void ClearAllSummon() => ClearAll(UnitTypes.Summons);

    private static void ClearAll(UnitTypes type)
    {
        for (int i = 0; i < _units.Top; i++)
            if (_units[i] is { } unit && unit.unitType == type) _units.End(i, unit);
        _units.Sweep();
    }

    /// <summary>After a change in the party nobody's death is certain any more: whoever leaves takes his blow along.</summary>
    public static void ResetAllEnemyDead()
    {
        for (int i = 0; i < _units.Top; i++)
            if (GetLivingEnemy(i) is { } enemy) enemy.ForeDead = false;
    }

    // ---- Questions. Those that answer without a list are for every step.

    public static Combat? GetUnit(int slot) => _units[slot];

    public static Combat? GetLivingEnemy(int slot) =>
        _units[slot] is { unitType: UnitTypes.Enemy } unit && unit.IsAlive() ? unit : null;

    /// <summary>The nearest living enemy along the path, the first of several; none when all are dead.</summary>
    public static Combat? GetCloserEnemy(Combat target)
    {
        Combat? closest = null;
        float least = float.MaxValue;
        for (int i = 0; i < _units.Top; i++)
        {
            if (GetLivingEnemy(i) is not { } enemy || enemy.GetRangeToUnit(target) >= least) continue;
            closest = enemy;
            least = enemy.GetRangeToUnit(target);
        }
        return closest;
    }

    /// <summary>Any living enemy, each as likely as the others; none when all are dead.</summary>
    public static Combat? GetRandomEnemy()
    {
        Combat? chosen = null;
        for (int i = 0, seen = 0; i < _units.Top; i++)
            if (GetLivingEnemy(i) is { } enemy && Chance.Fight.Range(0, ++seen) == 0) chosen = enemy;
        return chosen;
    }

    public static List<Combat> GetAllEnemies(bool isAlive)
    {
        var found = new List<Combat>();
        for (int i = 0; i < _units.Top; i++)
            if (_units[i] is { unitType: UnitTypes.Enemy } unit && (!isAlive || unit.IsAlive())) found.Add(unit);
        return found;
    }

    public static UnitList GetUnitsByDistance(Combat center, float radius, bool isAlive) =>
        GetUnitsByDistance(center.GetPosition(), radius, isAlive);

    public static UnitList GetUnitsByDistance(Vector2 center, float radius, bool isAlive)
    {
        var found = UnitList.Empty();
        for (int i = 0; i < _units.Top; i++)
            if (_units[i] is { } unit && (!isAlive || unit.IsAlive()) && IsWithin(unit, center, radius)) found.Add(unit);
        return found;
    }

    private static bool IsWithin(Combat unit, Vector2 center, float radius) =>
        Vector2.Distance(unit.GetPosition(), center) <= radius * radius;

    public static Combat? GetCloserUnitToTarget(Combat target, List<Combat> units) =>
        GetCloserUnitToTarget(target.GetPosition(), units);

    /// <summary>The nearest along the path, the first of several.</summary>
    public static Combat? GetCloserUnitToTarget(Vector2 target, List<Combat> units)
    {
        Combat? closest = null;
        foreach (Combat unit in units)
            if (closest == null || Gap(unit) < Gap(closest)) closest = unit;
        return closest;

        float Gap(Combat unit) => MathF.Abs(unit.GetPosition().X - target.X);
    }
}
