/*
 * Casts the collectable skills from the built tables and checks their damage, worth, healing and
 * side effects, and that nothing of them remains. The query _skills feeds the theories, so a new
 * row in the table is tested without a change here. A test usually calls BeginQuietly, casts or
 * wears a skill, moves the clock with Play and then reads Hits or the hero. The last test plays
 * whole fights twice to prove that they repeat.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Kestrune.Skill.SkillSystem;

namespace Kestrune.Tests.Client.Skills;

/// <summary>The skills that players collect, with their real documents and rows.</summary>
public sealed class ActiveSkillTests : SkillTest
{
    private const int Spring = 70004, Berserk = 70012, BlackHole = 70021, SlotsOfTheBar = 6;

    private static readonly IEnumerable<int> _skills =
        Built.Get<SkillDetailConfigTable>().Rows.Where(row => row.skillBelongs == 0).Select(row => row.TypeId);

    public static TheoryData<int> Every => [.. _skills];

    /// <summary>All but two, whose worth lies in other things than their own hits.</summary>
    public static TheoryData<int> Striking => [.. _skills.Except([Spring, Berserk])];

    /// <summary>
    /// The last bar may hold fewer than six skills.
    /// </summary>
    public static TheoryData<int[]> Bars => [.. _skills.Chunk(SlotsOfTheBar)];

    private static SkillLevelConfig Row(int id, int level) => SkillLevelConfigTable.Ins.GetConfigByLevel(id, level)!;

    /// <summary>
    /// Fills the text with the parameters of the level's own row, so what a player reads can be
    /// compared with what the skill does.
    /// </summary>
    private static string Description(int id, int level)
    {
        SkillLevelConfig row = Row(id, level);
        return UIUtil.ParserDescription(SkillDetailConfigTable.Ins.Find(id)!.CN_Description, row.param0, row.param1, row.param2,
            row.param3);
    }

    /// <summary>
    /// Call it only once the skill has had time to end or has been taken off. It looks at summons,
    /// buffs, scheduled actions, shots, the hero's size and the bonus on each unit attribute from 1
    /// to AttrId.End - 1.
    /// </summary>
    private static void AssertNothingIsLeft()
    {
        Assert.Empty(Summons);
        Assert.Empty(Hero.modifierComp!.Modifiers);
        Assert.Equal(0, SkillManager.Ins.Scheduled);
        Assert.Equal(0,
            ProjectileManager.GetAllProjectileCount(UnitTypes.Hero) + ProjectileManager.GetAllProjectileCount(UnitTypes.Summons));
        Assert.Equal(1, Hero.ModelScale, 0.001);
        Assert.All(Enumerable.Range(1, AttrId.End - 1).Where(AttrId.IsOfUnits), attribute => Assert.Equal(0, Bonus(attribute)));
    }

    [Theory]
    [MemberData(nameof(Every))]
    public void A_skill_deals_the_numbers_that_it_names_and_leaves_nothing_behind(int id)
    {
        BeginQuietly();
        AddDummy(1.2f);
        SkillEntity skill = Cast(id, level: 7);
        Play(skill.Config.SpellTime + 2.5f);

        // Each percentage in the text is turned into damage, with the fraction cut off: at an
        // attack of 1000, 120.5% is 1205. The hits must show exactly these amounts, however often
        // each one lands, and a text that names none demands that nobody is hit.
        IEnumerable<long> named = Regex.Matches(Description(id, 7), @"攻击力([\d.]+)%")
            .Select(it => (long)(decimal.Parse(it.Groups[1].Value) * Attack / 100));
        Assert.Equal(named.Order(), Hits.Select(hit => hit.Damage).Distinct().Order());
        Assert.NotEmpty(Sound.Played.Except(["music_main"]));
        AssertNothingIsLeft();
    }

    [Theory]
    [MemberData(nameof(Striking))]
    public void A_skill_is_worth_what_its_grade_promises_against_a_boss(int id)
    {
        BeginQuietly();
        EnemyEntity boss = AddDummy(1.4f);
        boss.IsBoss = true;
        boss.SetOriginScale(2.5f);
        SkillEntity skill = Cast(id);
        Play(skill.Config.SpellTime + 2.5f);

        // Worth grows by 1.6 with each grade and linearly with the time from one cast to the next.
        // At grade 3 and 10 seconds that is 0.3 * 2.56 * 10 = 7.68 times the attack, so between
        // about 4.6 and 10 times is accepted.
        double promised = 0.3 * Math.Pow(1.6, skill.Quality - 1) * (skill.Config.SpellTime + skill.Config.Cd) * Attack;
        Assert.InRange(Hits.Sum(hit => hit.Damage) / promised, 0.6, 1.3);
    }

    [Theory]
    [MemberData(nameof(Every))]
    public void A_skill_outlives_its_victims_and_a_cleared_battlefield(int id)
    {
        BeginQuietly(40001);
        // Five enemies stand from 0.6 to 2.2 away and die of any hit, so targets vanish while the
        // skill is still at work. The first is a boss.
        for (int i = 0; i < 5; i++) AddDummy(0.6f + 0.4f * i, hp: 1).IsBoss = i == 0;
        Cast(id);
        Play(1.5f);
        // Entering the mode again clears the battlefield in the middle of the skill; what it had
        // scheduled must go too.
        GameRules.GameMode!.EnterGameMode();
        Hero.ResetHero();
        AssertNothingIsLeft();

        // At nobody; rockets wait for the next who comes.
        Cast(id);
        Play(9);
        AddDummy(2);
        Play(3);
        AssertNothingIsLeft();
    }

    [Fact]
    public void Every_level_reads_better_than_the_one_before()
    {
        foreach (int id in _skills)
        {
            int[] levels = [.. SkillLevelConfigTable.Ins.Rows.Where(row => row.skill == id).Select(row => row.level)];
            Assert.Distinct(levels.Select(level => Description(id, level)));
            Assert.True(levels.Length > 1, $"{id} has no levels");
        }
    }

    [Fact]
    public void Spring_heals_five_times_but_raises_nobody_who_fell()
    {
        BeginQuietly();
        // Health starts at 1 to leave room for the healing. A param0 of 300 would mean five times
        // 3 percent of full health on top of that 1.
        Hero.SetHealth(1);
        Cast(Spring);
        Play(4);
        Assert.Equal(1 + 5L * Health * Row(Spring, 1).param0 / 10000, Hero.GetHealth());

        Cast(Spring);
        // He falls after the cast, while the healing is still to come.
        Hero.SetHealth(0);
        Play(4);
        Assert.False(Hero.IsAlive());
    }

    [Fact]
    public void Rage_lasts_its_time_and_ends_with_its_skill()
    {
        BeginQuietly();
        Cast(Berserk);
        // The rage is still on at this moment, so it is TakeOff that has to remove it and its
        // bonuses.
        Play(5.9f);
        Assert.Equal((2, Row(Berserk, 1).param3), (Hero.GetAtkSpeed(), Bonus(AttrId.BaseDmgPercent)));
        TakeOff(Berserk);
        AssertNothingIsLeft();
    }

    [Fact]
    public void The_black_hole_winds_other_cool_downs_forward_but_not_its_own()
    {
        BeginQuietly();
        SkillEntity other = Wear(Spring), hole = Cast(BlackHole);
        Play(3.2f);
        // 3.2 seconds have passed by themselves and 2 more came from the hole, whose own cool-down
        // is still full.
        Assert.Equal(other.Config.Cd - 3.2 - 2, other.CoolingTime, 0.05);
        Assert.Equal(hole.Config.Cd, hole.CoolingTime);
    }

    [Theory]
    [MemberData(nameof(Bars))]
    public void The_same_seed_plays_the_same_fight_whatever_is_only_seen(int[] skills)
    {
        (int Kills, Vector2 Place, BigInteger Health, int Chance) Fight(ulong looks)
        {
            AppLauncher.Reset();
            var mode = new PracticeMode(MainStageMgr.firstStageId + 4, 4);
            Begin(mode, new AttrSet { Attack = 3, Hp = Health, AtkSpeed = 10000, CritRate = 3000, CritDmgPercent = 15000 }, 40001,
                40002);
            // Only the stream for looks gets another seed, so a result that changes shows that
            // something merely seen has reached into the fight.
            Chance.Looks = new RandomStream(looks);
            foreach (int id in skills) Wear(id);
            EventDispatcher.TriggerEvent(EventID.SKILL_AUTO_STATE, true);
            Play(45);
            return (mode.Kills, Hero.GetPosition(), Hero.GetHealth(), Chance.Fight.Range(0, int.MaxValue));
        }

        var first = Fight(1);
        // Without kills, two empty fights would agree and prove nothing.
        Assert.True(first.Kills > 0);
        Assert.Equal(first, Fight(2));
    }
}
