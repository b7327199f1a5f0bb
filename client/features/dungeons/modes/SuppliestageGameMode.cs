/*
 * Supplies the enemy rows, display and scattered placing of the supplies dungeon, with a puff of
 * dust for each enemy; WaveGameMode drives the waves.
 */
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>The supplies dungeon: every wave is an ambush.</summary>
public sealed class SuppliestageGameMode() : WaveGameMode(GameModeTypes.Suppliestage, battleType: 4)
{
    private const string Dust = "Effect/Prefab/Monster/FX_Ambush01";

    protected override object[] DisplayArgs => [DungeonBattleUIView.Supplies, stageConfig.Name, RoundText];

    protected override WaveEnemyConfig EnemyRow(int id) => SuppliesEnemyConfigTable.Ins.GetConfigItemById(id)!;
    protected override void ShowRound(string round) => battleUI?.SetSuppliestageRound(round);
    protected override void ShowTime(string time) => battleUI?.SetSuppliestageTime(time);

    protected override void PlaceEnemy(EnemyEntity enemy)
    {
        // Spawn sets IsBoss before it calls this. With spawnOffset 3.5, a boss is placed at 3.5
        // ahead and 0.1 down, the others between 2.9 and 3.7 ahead and up to 0.25 to either side.
        Vector2 apart = enemy.IsBoss ? new(0, -0.1f) : new(Chance.Fight.Range(-0.6f, 0.2f), Chance.Fight.Range(-0.25f, 0.25f));
        Place(enemy, new Vector2(spawnOffset, 0) + apart);
        // Some are near enough to be seen appearing.
        ParticleManager.CreateParticleAtPoint(enemy.GetPosition(), default, Dust, 0.8f, 0);
    }
}
