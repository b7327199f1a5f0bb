/*
 * Runs the fight of a layer and keeps the list of heroes who can still take it up. StartBattle
 * moves the phase to WaitBattle; once the wait is over, Simulate calls InnerStartBattle, and
 * SpawnEnemy brings the wave. OnUnitDead then leads to a win, a relay or a defeat, and both ends
 * go through Report, which sets the phase and sends the outcome. PrepareField has to run first,
 * because it creates _bonuses and _enemies.
 */
using System.Numerics;

namespace Kestrune.GamePlay;

// The fight of a layer, and the team that takes turns in it.
public sealed partial class HeroStageGameMode
{
    private const int BattleType = 7;
    private const float LosePause = 3.5f, RelayLightTime = 1;
    private const string RelayLight = "Effect/Prefab/common/FX_Hero_relay01";

    private RaidBonuses _bonuses = null!;
    private RaidEnemies _enemies = null!;
    private int _enemiesLeft;

    /// <summary>All enemies are dead, but a blow that will kill the hero is under way.</summary>
    private bool waitForWin;

    /// <summary>Those who have not fallen. The first one fights, the next five stand behind him.</summary>
    public List<int> BattleHeroList { get; private set; } = [];

    public int BattleCount => BattleHeroList.Count;

    /// <summary>
    /// OnHeroDead asks this while the fallen hero is still at index 0: with two in the list the
    /// second takes over, with one the fight is lost.
    /// </summary>
    public override bool GoesOnWithoutHero => BattleCount > 1;
    public override bool IsHeroSafe => CurPhase != HeroStagePhase.Battle;

    protected override float spawnOffset => 3;

    private void PrepareField()
    {
        _bonuses = new RaidBonuses(Hero);
        _enemies = new RaidEnemies(HeroRaidConfigTable.Ins.GetConfigItemById(LevelId)!);
        BattleHeroList = [];
        hasSpawn = true;
        ResetHero(true);
        GameRules.ActiveAllPartner(false);
        UIRoot.ShowUI<DungeonBattleUIView>(DungeonBattleUIView.Raid);
    }

    private void RestoreField()
    {
        _bonuses.RemoveAllBattleAttr();
        ChangeHero(HeroMgr.Ins.Dresses);
        GameRules.ActiveAllVirtualHero(false);
        GameRules.ActiveAllPartner(true);
        // Whatever computed the power meanwhile has counted the bonuses.
        GameRules.CalculateFight(false);
    }

    // ---- The team

    private void SetTeam(IEnumerable<int> team)
    {
        // Copied, so that the removals in Relay leave the caller's list as it is.
        BattleHeroList = [.. team];
        ActiveBattleHero();
        EventDispatcher.TriggerEvent(EventID.HEROSTAGE_HEROSELECTED, BattleHeroList);
    }

    private void ActiveBattleHero()
    {
        // Slot 0 shows the hero at index 1, since index 0 is the one who fights. With three heroes
        // left, slots 0 and 1 are filled; emptying each slot first clears those that a shorter
        // team no longer needs.
        for (int slot = 0; slot < GameRules.VirtualHeros.Count; slot++)
        {
            GameRules.UnequipVirtualHero(slot);
            if (slot + 1 < BattleCount) GameRules.EquipVirtualHero(slot, BattleHeroList[slot + 1]);
        }
        GameRules.ActiveAllVirtualHero(true);
    }

    /// <summary>Only look and attack change: all heroes fight with the same attributes.</summary>
    private static void ChangeHero(int heroId)
    {
        if (Hero.configId != heroId && HeroListConfigTable.Ins.GetConfigItemById(heroId) is { } row) Hero.Dress(row);
    }

    private void OnHeroDead()
    {
        // Sent before Relay drops index 0, so that listeners get the id of the one who fell.
        EventDispatcher.TriggerEvent(EventID.HEROSTAGE_HERODEAD, BattleHeroList[0]);
        if (GoesOnWithoutHero)
        {
            Relay();
            return;
        }
        Freeze(LosePause, isReady: false);
        Report(HeroStagePhase.BattleLose, Raid.Lost);
    }

    private void Relay()
    {
        // The removal comes first, as the next two calls read the shortened list: from [3, 8, 5],
        // hero 8 now fights and hero 5 moves to slot 0.
        BattleHeroList.RemoveAt(0);
        ActiveBattleHero();
        ChangeHero(BattleHeroList[0]);
        UnitManager.ResetAllEnemyDead();
        ParticleManager.CreateParticleAtTarget(Hero, Vector2.Zero, RelayLight, RelayLightTime, 0);
        UIRoot.GetSingleUI<DungeonBattleUIView>()?.ShowRelay(BattleHeroList);
        BattleSound.Play(SoundId.Summon);
    }

    // ---- The fight

    /// <summary>Fights the chosen event. In a sweep it is won at once, and the cards stay for the next layer.</summary>
    public void StartBattle()
    {
        if (CurPhase != HeroStagePhase.None || Chosen is not var (row, battle)) return;
        if (DungeonMgr.Ins.isJijieSweep)
        {
            Wait(0, isReady: false);
            Report(HeroStagePhase.BattleWin, Raid.Won);
            return;
        }
        CloseChoice();
        CurPhase = HeroStagePhase.WaitBattle;
        EventDispatcher.TriggerEvent(EventID.HEROSTAGE_EVENTBATTLE, CurLayer);
        StartBattle(battle.SceneRsc);
        if (row.EventType == Raid.ForHero) _bonuses.AddBattleAttr(row.AttrReward, row.AmountAt(CurLayer));
    }

    private void InnerStartBattle()
    {
        CurPhase = HeroStagePhase.Battle;
        // A waitForWin left over from before could let Simulate report a win while this fight has
        // only begun.
        hasSpawn = waitForWin = false;
        ClearAll();
        Hero.ResetHero();
        ResetHero(true);
        StartMove();
        Brighten(BattleType);
    }

    protected override void SpawnEnemy()
    {
        List<EnemyEntity> wave = _enemies.Next(Chosen!.Battle);
        foreach (EnemyEntity enemy in wave)
        {
            Place(enemy, new Vector2(spawnOffset + Chance.Fight.Range(-1f, 1f), Chance.Fight.Range(-0.2f, 0.2f)));
            enemy.FillHealth();
            enemy.LoadBar(enemy.IsBoss);
        }
        Formation.Arrange(wave);
        _enemiesLeft = wave.Count;
    }

    public override void OnUnitDead(Combat attacker, Combat victim)
    {
        if (victim.unitType == UnitTypes.Hero) OnHeroDead();
        // Only an enemy lowers the count, whatever the phase. In a wave of three, the first two
        // deaths return here; the third goes on, but wins nothing if the phase has already left
        // Battle.
        if (victim.unitType != UnitTypes.Enemy || --_enemiesLeft > 0 || CurPhase != HeroStagePhase.Battle) return;
        if (Hero.ForeDead) waitForWin = true;
        else OnBattleWin();
    }

    private void WinOnceSpared()
    {
        // Simulate calls this during Battle only. If the blow does land, a relay keeps the phase
        // and the next hero can still win here, while a defeat changes the phase and ends these
        // calls.
        if (!waitForWin || ProjectileManager.GetAllProjectileCount(UnitTypes.Enemy) > 0) return;
        waitForWin = Hero.ForeDead = false;
        OnBattleWin();
    }

    private void OnBattleWin()
    {
        UIRoot.GetSingleUI<DungeonBattleUIView>()?.ShowVictory();
        WalkOff(isReady: false);
        Report(HeroStagePhase.BattleWin, Raid.Won);
    }
}
