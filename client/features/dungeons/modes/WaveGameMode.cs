using System.Globalization;
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>A dungeon whose enemies come in waves, each after a short walk.</summary>
public abstract class WaveGameMode(GameModeTypes mode, int battleType) : DungeonGameMode(mode, battleType)
{
    private int curRound, killCount;

    /// <summary>The wave is dead, but a blow that will kill the hero is under way.</summary>
    private bool waitForWin;

    protected override float spawnOffset => 3.5f;

    protected string RoundText => $"{curRound}/{stageConfig.Waves.Count}";

    private List<int> Wave => stageConfig.Waves[curRound - 1];

    protected abstract WaveEnemyConfig EnemyRow(int id);
    protected abstract void ShowRound(string round);

    /// <summary>Puts one enemy of a wave ahead of the hero.</summary>
    protected abstract void PlaceEnemy(EnemyEntity enemy);

    protected virtual void Arrange(List<EnemyEntity> wave) => Formation.Arrange(wave);

    public override void EnterGameMode()
    {
        curRound = 1;
        waitForWin = false;
        base.EnterGameMode();
    }

    public override void Simulate()
    {
        base.Simulate();
        if (!waitForWin || ProjectileManager.GetAllProjectileCount(UnitTypes.Enemy) > 0) return;
        waitForWin = false;
        Hero.ForeDead = false;
        OnRoundWin();
    }

    protected override void SpawnEnemy()
    {
        killCount = 0;
        Arrange(Wave.ConvertAll(id => Spawn(EnemyRow(id))));
    }

    private EnemyEntity Spawn(WaveEnemyConfig row)
    {
        EnemyEntity enemy = UnitManager.CreateEnemyByRescId(row.EnemyRescId[Chance.Fight.Range(0, row.EnemyRescId.Count)], null);
        enemy.configId = row.TypeId;
        enemy.IsBoss = row.EnemyType != 1;
        enemy.SetOriginScale(row.Scale / 100f);
        enemy.SetStrength(BigInteger.Parse(row.HP, CultureInfo.InvariantCulture),
            BigInteger.Parse(row.Attack, CultureInfo.InvariantCulture), row.AtkSpeed, row.MoveSpeed);
        PlaceEnemy(enemy);
        enemy.FillHealth();
        enemy.LoadBar(enemy.IsBoss);
        return enemy;
    }

    protected override void OnKill()
    {
        if (++killCount < Wave.Count) return;
        if (Hero.ForeDead) waitForWin = true;
        else OnRoundWin();
    }

    private void OnRoundWin()
    {
        if (curRound >= stageConfig.Waves.Count)
        {
            OnBattleWin();
            return;
        }
        curRound++;
        StartMove();
        hasSpawn = false;
        ShowRound(RoundText);
    }

    protected override void OnBattleLose(bool timeout)
    {
        // Nobody is left who could escape: the blow decides.
        if (timeout && waitForWin) return;
        // Clearing the field on the way out ends the shots, which must not win the wave after all.
        waitForWin = false;
        base.OnBattleLose(timeout);
    }
}
