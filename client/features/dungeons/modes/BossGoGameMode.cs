/*
 * Supplies the boss dungeon's enemy rows, placing and display, while WaveGameMode runs the waves
 * and calls these overrides.
 */
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>The boss dungeon: every wave sets off from one point.</summary>
public sealed class BossGoGameMode() : WaveGameMode(GameModeTypes.BossGo, battleType: 2)
{
    protected override object[] DisplayArgs => [DungeonBattleUIView.Boss, stageConfig.Name, RoundText];

    protected override WaveEnemyConfig EnemyRow(int id) => BossEnemyConfigTable.Ins.GetConfigItemById(id)!;
    /// <summary>
    /// The whole wave lands on this same point first; Arrange spreads it only after every enemy has
    /// been spawned.
    /// </summary>
    protected override void PlaceEnemy(EnemyEntity enemy) => Place(enemy, new Vector2(spawnOffset, 0));
    protected override void Arrange(List<EnemyEntity> wave) => Formation.ArrangeFromOnePoint(wave);
    /// <summary>
    /// battleUI is null once the views are closed, hence the check.
    /// </summary>
    protected override void ShowRound(string round) => battleUI?.SetBossGoRound(round);
    protected override void ShowTime(string time) => battleUI?.SetBossGoTime(time);
}
