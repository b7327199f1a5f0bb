/*
 * Tests how the battle world is built, left and built again, and the stores of units it rests on.
 * Begin sets up a fight, entering another stage tears it down, and the tests then look for
 * leftovers such as listeners, worn companions or units. Others work on the slot pool directly or
 * check that the tables name only templates that can be found.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.Battle;

/// <summary>The battle world as players come and go, its pools and its cast.</summary>
public class WorldTests : BattleTest
{
    /// <summary>
    /// Counts how often the mode is left, which shows how many listeners reacted to a change of
    /// hero.
    /// </summary>
    private sealed class Listening : GameModeBase
    {
        public int Exits;
        public override void ExitGameMode() => Exits++;
    }

    [Fact]
    public void Entering_announces_the_world_once_and_tells_no_change_of_power()
    {
        int announced = 0;
        // Reading Ins makes sure that the manager exists before the world is announced.
        _ = MgrControl.Ins;
        // Adds 1 if the power is already known when the world is announced and 100 if not, so a
        // sum of 1 proves both a single announcement and the right order.
        EventDispatcher.AddEventListener(EventID.GAME_RULES_INITED, () => announced += GameRules.player!.Fight > 0 ? 1 : 100);
        Begin();
        Assert.Equal(1, announced);
    }

    [Fact]
    public void A_new_hero_restarts_the_mode_and_none_changes_nothing()
    {
        var mode = new Listening();
        Begin(mode);
        EventDispatcher.TriggerEvent(EventID.HERO_DRESS, 100001, 0);
        // Once by name and once by the switch.
        Assert.Equal(2, mode.Exits);
        Assert.Equal(100001, Hero.configId);
    }

    [Fact]
    public void Leaving_forgets_the_player_even_when_something_fails()
    {
        Begin(companions: 40001);
        HeroEntity hero = Hero;
        GameRules.player!.AddSuppliesSystemEquipdAttr(10, 500, PartnerType.None);
        // Without its health bar the enemy makes the clean-up fail part of the way, and the rest
        // must still be carried out.
        AddEnemy(1).hpBarComp = null;
        StageManager.Ins.EnterStage<Nowhere>();

        Assert.Equal(0, HeroMgr.Ins.Dresses);
        Assert.Empty(CompanionMgr.Ins.Dresses);
        Assert.Null(hero.modifierComp);
        Assert.Null(GameRules.player);
        Assert.Equal(0, UnitManager.Top);
        // Late changes meet an empty world.
        EventDispatcher.TriggerEvent(EventID.HERO_ATTR_CHANGE);
        EventDispatcher.TriggerEvent(EventID.SKILL_EQUIP, 70001, 1);
        Assert.Equal(0, GameRules.CalculateFight(false));
    }

    [Fact]
    public void The_next_login_builds_a_world_of_its_own()
    {
        var mode = new Listening();
        Begin(mode, companions: 40001);
        StageManager.Ins.EnterStage<Nowhere>();
        Play(0.1f);
        PracticeFight.Receive(Game.HeroInfoList, new S2CHeroList { Dresses = 100001 });
        Play(0.02f);
        StageManager.Ins.EnterStage<MainStage>();
        Play(0.1f);
        Assert.NotNull(Hero.GetModelGo());
        Assert.False(GameRules.Partners[0].HasPartner);

        // Nobody of the first world still listens.
        mode.Exits = 0;
        // Two exits are what one world causes for a change of hero. Listeners left over from the
        // first world would raise the count.
        EventDispatcher.TriggerEvent(EventID.HERO_DRESS, 100001, 100001);
        Assert.Equal(2, mode.Exits);
    }

    public sealed class Nowhere : IStage
    {
        public string Name() => "Nowhere";
        public void Enter() { }
        public void Update() { }
        public void FixedUpdate() { }
        public void Exit() { }
    }

    [Fact]
    public void Ending_a_summon_without_a_slot_leaves_the_hero_alone()
    {
        Begin();
        Assert.Equal(0, Hero.unitId);
        // The hero holds slot 0, which is also the default of a number. Ending a summon that never
        // got a slot must not clear it.
        UnitManager.CreateSummonNoMgr("", Vector2.Zero).RepEntity();
        SummonsEntity summon = UnitManager.CreateSummon("", Vector2.Zero);
        summon.RepEntity();
        Play(0.02f);
        Assert.Same(Hero, UnitManager.GetUnit(0));
        Assert.Null(UnitManager.GetUnit(summon.unitId));
        // Its slot belongs to somebody else now.
        EnemyEntity enemy = AddEnemy(9);
        Assert.Equal(summon.unitId, enemy.unitId);
        // The summon is ended a second time after an enemy has taken over its id, so the id alone
        // must not decide what is removed.
        summon.RepEntity();
        Play(0.02f);
        Assert.Same(enemy, UnitManager.GetUnit(enemy.unitId));
    }

    [Fact]
    public void Distances_are_compared_with_the_square_of_the_radius()
    {
        Begin();
        EnemyEntity near = AddEnemy(8.9f), far = AddEnemy(9.1f);
        // A radius of 3 finds the enemy at 8.9 and not the one at 9.1: the limit lies at 3 × 3 =
        // 9.
        List<Combat> found = UnitManager.GetUnitsByDistance(Vector2.Zero, 3, true);
        Assert.Contains(near, found);
        Assert.DoesNotContain(far, found);
    }

    [Fact]
    public void Slots_are_reused_last_freed_first_and_never_run_out()
    {
        var ended = new List<string>();
        var pool = new SlotPool<string>(ended.Add);
        for (int i = 0; i < 2000; i++) pool.Put(pool.GenerateId(), $"{i}");
        // Slot 5 is ended twice and must be freed once, or two later units would share it. An end
        // that names the wrong holder, as for slot 7, is ignored.
        foreach (int id in new[] { 3, 5, 5 }) pool.End(id, pool[id]!);
        pool.End(7, "not here");
        // An ended slot keeps its content until Sweep, so whoever still holds the id in this frame
        // can read it.
        Assert.Equal("5", pool[5]);
        pool.Sweep();
        Assert.Equal(["3", "5"], ended);
        // 5 was freed after 3 and so comes back first. With no free slot left, the pool grows to
        // 2000, the first id never used.
        Assert.Equal([5, 3, 2000], [pool.GenerateId(), pool.GenerateId(), pool.GenerateId()]);
    }

    [Fact]
    public void A_full_sky_gives_up_its_first_shot_that_still_flies()
    {
        var ended = new List<string>();
        var pool = new SlotPool<string>(ended.Add, most: 3);
        foreach (string shot in new[] { "a", "b", "c" }) pool.Put(pool.GenerateId(), shot);
        pool.End(0, "a");
        // Slot 0 has ended but is not swept, so it is not free yet. The pool gives up slot 1, the
        // oldest still in use, and reports "b" at once, while "a" is still waiting for Sweep.
        Assert.Equal(1, pool.GenerateId());
        Assert.Equal(["b"], ended);
    }

    // ---- Tables

    [Fact]
    public void Every_enemy_has_a_figure_a_shot_and_a_place_to_stand()
    {
        Assert.True(MainStageConfigTable.Ins.Rows.Count(row => row.Wave == 1) >= 120);
        IEnumerable<string?> keys = EnemyConfigTable.Ins.Rows.SelectMany(row => new[] { row.Resc, row.BulletResc })
            .Concat(MainStageConfigTable.Ins.Rows.Select(row => row.SceneRsc))
            .Concat(CompanionCombineConfigTable.Ins.Rows.SelectMany(row => new[] { row.Resc, row.BulletResc }))
            .Concat(HeroListConfigTable.Ins.Rows.Select(row => row.heroresource));
        // Empty columns are null and drop out here. Each remaining key must have a template.
        Assert.DoesNotContain(keys.OfType<string>().Distinct(), key => Templates.Find(key) == null);
    }
}
