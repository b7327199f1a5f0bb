/*
 * Holds the current health and attack of normal enemies and of bosses, and builds each wave from
 * them. Next multiplies these values before Make reads them, so each call raises the strength for
 * good; a fresh start takes a new object.
 */
using System.Globalization;
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Makes the enemies of a raid, stronger for each fight.</summary>
public sealed class RaidEnemies(HeroRaidConfig stageConfig)
{
    private BigInteger curHp = Parse(stageConfig.NormalHp), curAtk = Parse(stageConfig.NormalAtk);
    private BigInteger curBossHp = Parse(stageConfig.BossHp), curBossAtk = Parse(stageConfig.BossAtk);

    /// <summary>They grow before they appear, so those of the first fight have one step already.</summary>
    public List<EnemyEntity> Next(HeroRaidBattleConfig battle)
    {
        (curHp, curAtk) = (curHp.Times(stageConfig.NormalHpFactor), curAtk.Times(stageConfig.NormalAtkFactor));
        (curBossHp, curBossAtk) = (curBossHp.Times(stageConfig.BossHpFactor), curBossAtk.Times(stageConfig.BossAtkFactor));
        LogUtil.Debug($"curHp:{curHp}");
        LogUtil.Debug($"curAtk:{curAtk}");
        // A group with id 5 and count 3 gives 5, 5, 5. A negative count is raised to 0, because
        // Enumerable.Repeat would throw on it.
        var monsters = PairText.Parse(battle.MonsterShow).SelectMany(group => Enumerable.Repeat(group.Id, Math.Max(0, group.Count)));
        return [.. monsters.Select(Make)];
    }

    private EnemyEntity Make(int monsterId)
    {
        HeroRaidMonsterConfig row = HeroRaidMonsterConfigTable.Ins.GetConfigItemById(monsterId)!;
        EnemyEntity enemy = UnitManager.CreateEnemyByRescId(row.EnemyRescId[Chance.Fight.Range(0, row.EnemyRescId.Count)], null);
        enemy.configId = monsterId;
        // Any type other than 1 counts as a boss and takes the boss values below.
        enemy.IsBoss = row.EnemyType != 1;
        // The scale is in percent: 150 gives 1.5.
        enemy.SetOriginScale(row.Scale / 100f);
        enemy.SetStrength(enemy.IsBoss ? curBossHp : curHp, enemy.IsBoss ? curBossAtk : curAtk, row.AtkSpeed, row.MoveSpeed);
        return enemy;
    }

    private static BigInteger Parse(string number) => BigInteger.Parse(number, CultureInfo.InvariantCulture);
}
