/*
 * Sets up a battle with Begin and AddEnemy, changes attributes or gives orders to the hero, and
 * lets time pass with Play, MainLoop.StepUnseen or direct calls of Simulate. Results are read from
 * health, position and targets, or from Witness, a game mode handed to Begin that notes damage and
 * deaths as they are reported. Much of the arithmetic rests on steps of 0.02 s and on enemies that
 * start with 1,000,000 health unless told otherwise. The last test runs a whole fight twice and
 * compares the final state of the units.
 */
using System.Numerics;
using Kestrune.Skill.SkillSystem;

namespace Kestrune.Tests.Client.Battle;

/// <summary>Units as they fight: the order of what happens, its timing, and that a replay ends the same.</summary>
public class FightTests : BattleTest
{
    /// <summary>
    /// Notes the victim's health at the moment of the call, so the texts show the order of the
    /// events and also what had already been subtracted.
    /// </summary>
    private sealed class Witness : GameModeBase
    {
        public readonly List<string> Heard = [];

        public override void OnUnitTakeDamage(Combat attacker, Combat victim, BigInteger damage, bool isCrit) =>
            Heard.Add($"hurt {damage}, {victim.GetHealth()} left");

        public override void OnUnitDead(Combat attacker, Combat victim) => Heard.Add($"dead, {victim.GetHealth()} left");
    }

    [Fact]
    public void A_killing_blow_is_told_as_damage_first_and_a_dead_unit_ignores_the_next()
    {
        var witness = new Witness();
        Begin(witness);
        EnemyEntity enemy = AddEnemy(50, hp: 100);
        enemy.TakeDamage(Hero, 30, false);
        enemy.TakeDamage(Hero, 90, true);
        enemy.TakeDamage(Hero, 5, false);
        // 100 - 30 leaves 70, and 70 - 90 leaves -20, which is reported as it is. By the time the
        // death is told, health has been set to 0. The blow of 5 leaves no entry at all.
        Assert.Equal(["hurt 30, 70 left", "hurt 90, -20 left", "dead, 0 left"], witness.Heard);
        // It needs a moment to fall.
        Play(0.5f);
        Assert.False(enemy.GetModelActive());
    }

    [Theory]
    [InlineData(1, 20, 50)]      // lands after 0.4 s, the next swing starts after 1 s
    [InlineData(1.25f, 16, 40)]
    public void A_swing_lands_after_its_part_and_the_next_waits_for_all_of_it(float battleSpeed, int firstHit, int between)
    {
        Begin();
        if (battleSpeed > 1) MainStageMgr.Ins.DoubleSpeed(true);
        EnemyEntity enemy = AddEnemy(1);
        Hero.SetAttackType(AttackTypes.Melee_Attack);  // a shot would add its flight
        Hero.attackComp!.attackPoint = 0.4f;
        Hero.attackComp.StartAttackTarget(enemy);

        var hits = new List<int>();
        // The limit of 200 steps ends the loop if no swing lands, and the missing entry then fails
        // the test.
        for (int step = 0; hits.Count < 2 && step < 200; step++)
        {
            BigInteger before = enemy.GetHealth();
            Play(0.02f);
            // A hit is recognised by health that fell during the step, so it is known to the step
            // and the ranges below leave room for rounding.
            if (enemy.GetHealth() < before) hits.Add(step);
        }
        Assert.InRange(hits[0], firstHit - 1, firstHit + 1);
        Assert.InRange(hits[1] - hits[0], between - 1, between + 2);
    }

    [Theory]
    [InlineData(10000)]
    [InlineData(30000)]
    [InlineData(31000)]  // both waits lie between 16 and 17 steps
    public void Every_bit_of_attack_speed_counts(int speed)
    {
        Begin();
        Set(Hero, AttrId.AtkSpeed, speed);
        EnemyEntity enemy = AddEnemy(1);
        Play(100);
        // Each blow takes 10, and a speed of 10000 is one blow a second, so 100 s give speed / 100
        // blows: 100, 300 or 310. If waits were rounded up to whole steps, 30000 and 31000 would
        // both wait 17 steps and land about 294.
        Assert.InRange((int)(1_000_000 - enemy.GetHealth()) / 10, speed / 100 - 1, speed / 100 + 1);
    }

    [Fact]
    public void A_swordsman_keeps_nothing_of_the_shots_of_the_hero_before_him()
    {
        Begin();
        string usual = Hero.attackComp!.BulletHitResc;
        HeroListConfig Row(int atkType) => new() { TypeId = Hero.configId, heroresource = Hero.GetModelName()!, AtkType = atkType };
        HeroListConfig thrower = Row(1);
        thrower.BulletHitResc = "Effect/Prefab/common/FX_Hit_huo01";
        Hero.Dress(thrower);
        Assert.Equal(thrower.BulletHitResc, Hero.attackComp.BulletHitResc);
        // This row sets no BulletHitResc, so the hero must go back to his usual one and not keep
        // the thrower's.
        Hero.Dress(Row(0));
        Assert.Equal(usual, Hero.attackComp.BulletHitResc);
    }

    [Fact]
    public void The_hero_casts_by_himself_only_when_he_is_told_to()
    {
        Begin();
        AddEnemy(1);
        Hero.skillComp!.AddSkill(70001, 1);
        SkillEntity skill = Hero.skillComp.GetEquipSkills()[0];
        // After the reset the skill is ready. Still being ready a second later, with an enemy in
        // reach, shows that it was not cast.
        skill.OnReset();
        Play(1);
        Assert.True(skill.IsCanDeploy());
        EventDispatcher.TriggerEvent(EventID.SKILL_AUTO_STATE, true);
        Play(0.5f);
        Assert.False(skill.IsCanDeploy());
    }

    [Fact]
    public void A_bought_attribute_reaches_the_companions()
    {
        Begin(null, new AttrSet { Attack = 10_000, Hp = 1 }, 40001);
        BigInteger before = GameRules.Partners[0].GetBigAttrValue(AttrId.Attack, true);
        // Zero times 100 is still zero, so the comparison at the end would pass without this.
        Assert.True(before > 0);
        PracticeFight.Receive(Game.CharacterAttrLevelUp,
            new S2CAttrLevelUp
            {
                AttrKey = "attack", NewLevel = 100, AddAttrs = new AttrSet { Attack = 1_000_000 },
                NextLevelCost = "1"
            });
        Play(0.04f);
        // The hero's attack goes from 10,000 to 1,000,000, and the companion's must grow by the
        // same factor of 100.
        Assert.Equal(before * 100, GameRules.Partners[0].GetBigAttrValue(AttrId.Attack, true));
    }

    [Theory]
    [InlineData(22, 4)]  // a swarm
    [InlineData(23, 4)]  // giants behind common ones
    public void A_wave_stands_apart_and_is_drawn_where_it_stands(int stage, int wave)
    {
        // An attack of 1 and a billion health keep both sides alive for the 12 s, so the wave has
        // time to arrive and take its places.
        Begin(new PracticeMode(MainStageMgr.firstStageId + stage, wave), new AttrSet { Attack = 1, Hp = 1_000_000_000 });
        Play(12);
        List<Combat> enemies = UnitManager.GetAllEnemies(true);
        Assert.True(enemies.Count > 5);
        foreach (Combat enemy in enemies)
        {
            Assert.True(enemy.attackComp!.isAttacking);
            // Compares the height the fight reckons with to the height at which the model is
            // drawn.
            Assert.Equal(enemy.GetPosition().Y, enemy.GetGoPosition().Y, 0.001f);
            Assert.All(enemies.Except([enemy]),
                other => Assert.True(Vector2.Distance(enemy.GetPosition(), other.GetPosition()) > 0.25f));
        }
    }

    [Theory]
    [InlineData(0.4f)]
    [InlineData(0)]
    [InlineData(-0.4f)]
    public void A_low_knock_up_flies_its_arc_from_any_lane(float lane)
    {
        Begin();
        EnemyEntity enemy = AddEnemy(30);
        enemy.moveComp!.ResetPosition(new Vector2(30, lane));
        enemy.DiaupCombat(0.3f, 0.2f, 3);
        Play(0.16f);
        Assert.True(enemy.IsDiaup);
        Assert.InRange(enemy.GetPosition().Y - lane, 0.1f, 0.25f);
    }

    [Fact]
    public void A_pause_freezes_the_fight()
    {
        Begin();
        EnemyEntity enemy = AddEnemy(1, attack: 5);
        Play(0.1f);
        MainStageMgr.Ins.PauseGame(false);
        (BigInteger, BigInteger, Vector2) before = (enemy.GetHealth(), Hero.GetHealth(), enemy.GetPosition());
        Play(3);
        Assert.Equal(before, (enemy.GetHealth(), Hero.GetHealth(), enemy.GetPosition()));
        MainStageMgr.Ins.ResumeGame(false);
        Play(3);
        // Shows that there was a fight to freeze: the same 3 s that changed nothing in the pause
        // now cost the enemy health.
        Assert.True(enemy.GetHealth() < before.Item1);
    }

    [Fact]
    public void The_hero_waits_for_a_doomed_enemy_and_companions_pass_it_over()
    {
        Begin(companions: 40001);
        GameRules.ActiveAllPartner(true);
        EnemyEntity doomed = AddEnemy(0.8f), other = AddEnemy(1);
        doomed.ForeDead = true;
        Play(0.04f);
        // The doomed enemy is the nearer one. The hero neither strikes it nor turns to the other,
        // while the companion goes for the other at once.
        Assert.False(Hero.attackComp!.isAttacking);
        Assert.Same(other, GameRules.Partners[0].attackComp!.target);

        // A change among the companions makes every death uncertain again.
        GameRules.UnequipPartner(0);
        Play(0.04f);
        Assert.Same(doomed, Hero.attackComp.target);
    }

    [Theory]
    [InlineData(10000, 0, 2)]
    [InlineData(10000, 10000, 3)]
    public void Certain_double_and_triple_hits(int doubleRate, int tripleRate, int hits)
    {
        var witness = new Witness();
        Begin(witness);
        Set(Hero, AttrId.DoubleHitRate, doubleRate);
        Set(Hero, AttrId.TripleHitRate, tripleRate);
        AddEnemy(1);
        // Stops short of 1 s, so that a second swing does not add its hits.
        Play(0.9f);
        // The witness hears blows in both directions, so those that did no damage are left out of
        // the count.
        Assert.Equal(hits, witness.Heard.Count(it => !it.StartsWith("hurt 0")));
    }

    [Fact]
    public void Lightning_leaps_through_six_and_weakens()
    {
        Begin();
        Hero.SetAttackType(AttackTypes.Thunder_Attack);
        List<EnemyEntity> enemies = [.. Enumerable.Range(0, 8).Select(_ => AddEnemy(1))];
        Set(Hero, AttrId.Attack, 100);
        Hero.attackComp!.StartAttackTarget(enemies[3]);
        Play(0.1f);
        // The enemy aimed at, index 3, takes the full 100. Each leap then takes 15 less, through
        // the rest in the order they were added: 85, 70, 55, 40, 25. That makes six struck, and
        // the last two go free.
        Assert.Equal([85, 70, 55, 100, 40, 25, 0, 0], enemies.Select(enemy => (int)(1_000_000 - enemy.GetHealth())));
    }

    [Fact]
    public void A_knocked_up_unit_always_lands()
    {
        Begin();
        // Covers flights straight up, backwards and with no height or distance at all, where a
        // formula that divides by one of them could fail to end.
        foreach ((float x, float y, float speed) in new[] { (1f, 2f, 2f), (0.3f, 1, 2), (3, 0.5f, 4), (0, 1.5f, 3), (0, 0, 1),
            (-1, 1, 2) })
        {
            EnemyEntity enemy = AddEnemy(30);
            enemy.DiaupCombat(x, y, speed);
            Play(5);
            Assert.False(enemy.IsDiaup);
            Assert.Equal(0, enemy.GetPosition().Y, 0.001f);
        }
    }

    [Theory]
    [InlineData(0.02f, false)]
    [InlineData(0.021f, true)]
    public void Close_enough_along_the_path_is_there(float distance, bool walks)
    {
        Begin();
        // The 3 in height must not count: at 0.02 across the hero is there already, and at 0.021
        // he still walks.
        Hero.moveComp!.MoveToTargetPos(new Vector2(distance, 3));
        Hero.moveComp.Simulate();
        Assert.Equal(walks, Hero.IsMoving);
    }

    [Theory]
    [InlineData(0.007f)]
    [InlineData(0.0167f)]
    [InlineData(0.034f)]  // some frames make two steps
    public void Whoever_walks_is_seen_to_glide_at_any_frame_rate(float frame)
    {
        Begin();
        Hero.moveComp!.MoveOffset(100);
        Play(0.5f);
        float before = 0;
        for (int i = 0; i < 40; i++)
        {
            MainLoop.StepUnseen(frame);
            // Moves the model to its place between two steps for the eye. BackToTruth must follow
            // before the next step, or the fight would go on from the drawn position.
            Glide.ShowBetweenSteps();
            float seen = Hero.GetModelGo()!.Transform.LocalPosition.X;
            Glide.BackToTruth();
            // The first frames are skipped, since before starts at 0 and not at a seen position.
            // With frames of 0.007 s many contain no step, and without the glide the hero would
            // stand still in them and jump in others.
            if (i > 5) Assert.Equal(Hero.GetMoveSpeed() * frame, seen - before, 0.001f);
            before = seen;
        }
    }

    [Fact]
    public void Keeps_a_distance_to_a_unit()
    {
        Begin();
        EnemyEntity enemy = AddEnemy(-5);
        Hero.moveComp!.CloseToTarget(enemy, 3);
        // Steps the movement alone, without the rest of the battle. From an enemy at -5 a distance
        // of 3 is kept at -2.
        for (int i = 0; i < 100; i++) Hero.moveComp.Simulate();
        Assert.Equal(-2, Hero.GetPosition().X, 0.03f);
    }

    [Fact]
    public void A_replay_ends_the_same_whatever_only_looks()
    {
        string first = Fight(sparks: 0), again = Fight(sparks: 3);
        Assert.Equal(first, again);
        // Makes sure that companions are part of the compared text, so that their fate is covered
        // too.
        Assert.Contains("Partner", first);

        static string Fight(int sparks)
        {
            var mode = new PracticeMode(MainStageMgr.firstStageId + 7, 4);
            Begin(mode, new AttrSet
            {
                Attack = 45, Hp = 400, RestoreHp = 40, AtkSpeed = 13000, CritRate = 3000,
                CritDmgPercent = 15000, DoubleHitRate = 2000
            }, 40001, 40004);
            for (int frame = 0; frame < 1500; frame++)
            {
                // Draws extra values from the chance meant for looks, in the second run alone. If
                // the fight shared that sequence, its outcome would shift and the texts would
                // differ.
                for (int i = 0; i < sparks; i++) _ = Chance.Looks.Value;
                // Frames of all lengths, the same in both.
                MainLoop.StepUnseen(0.012f + frame % 5 * 0.004f);
            }
            // Two fights in which nothing happened would also be equal, so some kills are
            // required.
            Assert.True(mode.Kills > 5);
            var state = new System.Text.StringBuilder();
            for (int slot = 0; slot < UnitManager.Top; slot++)
                if (UnitManager.GetUnit(slot) is { } unit)
                    state.AppendLine($"{unit.unitType} {unit.GetPosition()} {unit.GetHealth()}");
            // Must come after the state has been read and before the next Begin, so that the
            // second fight does not start from what the first left.
            AppLauncher.Reset();
            return state.ToString();
        }
    }
}
