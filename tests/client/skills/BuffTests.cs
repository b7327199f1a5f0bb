/*
 * Checks under which conditions a buff's modifiers switch on and off, and that they are gone once
 * the buff, the skill or the stage ends. Each test builds its skill and buffs from XML pieces,
 * gives them to the hero through Bless or Cast, and then raises events or lets time pass. Lamp is
 * the modifier under watch: IsLit tells whether it is on, and it also shows as a bonus of 7 on
 * DodgeRate. Times and rates in these pieces count in ten-thousandths, so 10000 is one second or
 * 100 percent.
 */
using Kestrune.Skill.SkillSystem;

namespace Kestrune.Tests.Client.Skills;

/// <summary>When buffs switch, and that they leave nothing when they go.</summary>
public sealed class BuffTests : SkillTest
{
    private static string Casting(int id) => Mod("DeploySkill", $"<SkillID>{id}</SkillID>");
    private static void StartBattle() => EventDispatcher.TriggerEvent(EventID.BATTLE_ENTER_BATTLE, 0);

    [Fact]
    public void A_buff_is_there_once_and_a_reset_spares_only_those_without_an_end()
    {
        BeginQuietly();
        // Buff 1 is added twice but counts once, and 404 has no definition and is passed over.
        // Buff 2 ends after half a second, which takes the speed from 11 to 10. Buff 3 would last
        // nine seconds, so it is the reset that removes it.
        Cast(AddBuff(1) + AddBuff(1) + AddBuff(2) + AddBuff(3) + AddBuff(404),
            BuffOf(1, Always(Lamp)) + BuffOf(2, Always(Raise(AttrId.AtkSpeed, 1)), 5000)
            + BuffOf(3, Always(Raise(AttrId.AtkSpeed, 10)), 90000));
        Assert.Equal((7, 11), (Bonus(AttrId.DodgeRate), Bonus(AttrId.AtkSpeed)));
        Play(0.54f);
        Assert.Equal(10, Bonus(AttrId.AtkSpeed));
        Hero.ResetHero();
        Assert.Equal((7, 0), (Bonus(AttrId.DodgeRate), Bonus(AttrId.AtkSpeed)));
    }

    [Fact]
    public void Every_third_hit_counts_only_hits_outside_the_delay()
    {
        BeginQuietly();
        Bless(When("OwnerHit", "<CompareType>GreaterEqual</CompareType><Value>3</Value>", Lamp, delay: 10000));
        static string Strike(int times) => string.Concat(Enumerable.Range(0, times).Select(_ =>
        {
            Hero.modifierComp!.OnOwnerHit();
            Play(0.02f);
            return IsLit ? '*' : '.';
        }));
        // The third hit lights the lamp and starts a delay of one second. Hits four and five fall
        // into it and are not counted, so after the delay it takes three new hits again.
        Assert.Equal("..***", Strike(5));
        Play(1.04f);
        Assert.Equal("..*", Strike(3));
    }

    [Fact]
    public void Low_health_holds_once_a_battle_and_not_before_the_first()
    {
        BeginQuietly();
        EnemyEntity enemy = AddDummy(1);
        Bless(When("HealthPoint", "<CareEvent>OnOwnerHit</CareEvent><HealthPoint>30</HealthPoint><MaxCount>1</MaxCount>", Lamp));
        bool Wounded(int percent)
        {
            Play(0.02f);
            // One point above the wanted share, because the hit that follows takes exactly that
            // point.
            Hero.SetHealth(Health * percent / 100 + 1);
            Hero.TakeDamage(enemy, 1, false);
            return IsLit;
        }
        // No battle has started yet, so even 10 percent does not count.
        Assert.False(Wounded(10));
        StartBattle();
        // 31 percent is too much and 30 is just enough. The second low wound finds the one use of
        // this battle spent, until the next start gives it back.
        Assert.Equal([false, true, false], [Wounded(31), Wounded(30), Wounded(10)]);
        StartBattle();
        Assert.True(Wounded(10));
    }

    [Fact]
    public void A_watch_for_bosses_follows_them_and_allocates_nothing()
    {
        BeginQuietly();
        EnemyEntity enemy = AddDummy(3.9f);
        Bless(When("CheckAround",
            "<CheckType>Enemy</CheckType><isBoss>true</isBoss><Radius>2</Radius><CompareType>Greater</CompareType>", Lamp));
        Assert.False(IsLit);
        enemy.IsBoss = true;
        Play(0.04f);
        Assert.True(IsLit);

        // Simulate is called directly, after the watch has already run, so that only its own work
        // on this thread is measured and not the rest of a step.
        long before = GC.GetAllocatedBytesForCurrentThread();
        Hero.modifierComp!.Simulate(1);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        enemy.SetHealth(0);
        Play(0.04f);
        Assert.False(IsLit);
    }

    [Fact]
    public void A_watch_for_units_that_cannot_be_told_apart_says_so_and_counts_everybody()
    {
        BeginQuietly(40001);
        // Must come before Bless, because the complaint is made as soon as the condition looks
        // around.
        ExpectError("TargetSelector：暂不处理类型为Partner的单位!");
        Bless(When("CheckAround",
            "<CheckType>Partner</CheckType><Radius>2</Radius><CompareType>GreaterEqual</CompareType><Value>1</Value>", Lamp));
        Assert.True(IsLit);
    }

    /// <summary>
    /// A ListenID of -1 accepts any skill. A probability of 10000 is certain and -1 never holds. A
    /// cast is neither an injury nor a battle start, so AnyEvent stays off.
    /// </summary>
    [Theory]
    [InlineData("SkillDeploy", "<ListenID>-1</ListenID>", true)]
    [InlineData("SkillDeploy", "<ListenID>70001</ListenID>", true)]
    [InlineData("SkillDeploy", "<ListenID>70002</ListenID>", false)]
    [InlineData("Probability", "<CareEvent>OnSkillDeploy</CareEvent><ProbabilityValue>10000</ProbabilityValue>", true)]
    [InlineData("Probability", "<CareEvent>OnSkillDeploy</CareEvent><ProbabilityValue>-1</ProbabilityValue>", false)]
    [InlineData("AnyEvent", "<CareEvent>OnBeHurt OnBattleStart</CareEvent>", false)]
    [InlineData("PartnerCount", "<Partner>All</Partner><CompareType>Equal</CompareType><Value>2</Value>", true)]
    [InlineData("PartnerCount", "<Partner>None</Partner><CompareType>Equal</CompareType>", false)]
    public void Conditions_after_a_cast_beside_two_companions(string condition, string members, bool holds)
    {
        BeginQuietly(40001, 40002);
        Bless(When(condition, members, Lamp));
        Cast(70001);
        Assert.Equal(holds, IsLit);
    }

    [Fact]
    public void A_skill_cast_on_a_hit_does_not_set_itself_off()
    {
        BeginQuietly();
        AddDummy(1);
        // The cast skill hits and adds a buff that listens for hits too. The first must not start
        // the blessing again, which would go on without end, and the second comes too late to hear
        // the hit that is being handled.
        Define(OtherSkill, Damage() + AddBuff(2), BuffOf(2, On("OnOwnerHit", Lamp)));
        Bless(On("OnOwnerHit", Casting(OtherSkill)));
        Hero.modifierComp!.OnOwnerHit();
        Assert.Single(Hits);
        Assert.False(IsLit, "a buff that came during the hit has not heard it");
    }

    /// <summary>Counted twice, he would end his wave early, and the server would refuse the dungeon's kills.</summary>
    [Fact]
    public void An_enemy_dies_once_of_a_skill_that_a_lighter_hit_set_off()
    {
        BeginQuietly();
        EnemyEntity enemy = AddDummy(1, hp: 2);
        Define(OtherSkill, Damage());
        Bless(On("OnOwnerHit", Casting(OtherSkill)));
        // A hit of 1 cannot kill an enemy with 2 health. The skill it sets off kills him while
        // this call is still running, and the rest of the call must not count him a second time.
        enemy.TakeDamage(Hero, 1, false);
        Assert.Equal([enemy], Deaths);
    }

    [Fact]
    public void What_an_upgrade_or_a_trigger_gave_goes_with_the_buff()
    {
        BeginQuietly();
        static string Trigger(bool repeats, int interval, string inner) => Mod("IntervalTrigger",
            $"<IsRepetition>{(repeats ? 1 : 0)}</IsRepetition>{Fixed("Interval", interval)}<Modifiers>{inner}</Modifiers>");
        Define(OtherSkill, AddBuff(2), BuffOf(2, Always(Raise(AttrId.CritRate, 3))));
        Bless(On("OnBeHurt", Lamp)
            + Always(Trigger(true, 2000, Raise(AttrId.AtkSpeed, 5) + Casting(OtherSkill)) + Trigger(false, 15000, Lamp)));
        // Nobody is hurt in this test, so the lamp on OnBeHurt owes its light to the upgrade.
        EventDispatcher.TriggerEvent(EventID.SKILL_UPGRADE, TestSkill, 2);
        Play(1);
        // The repeating trigger has fired several times in this second but its bonuses count once.
        // The single trigger is due only after 1.5 seconds.
        Assert.Equal((7, 5, 3), (Bonus(AttrId.DodgeRate), Bonus(AttrId.AtkSpeed), Bonus(AttrId.CritRate)));

        TakeOff();
        // This second passes the moment at which the single trigger was due, so the zeros also
        // show that it was called off.
        Play(1);
        Assert.Equal((0, 0, 0), (Bonus(AttrId.DodgeRate), Bonus(AttrId.AtkSpeed), Bonus(AttrId.CritRate)));
    }

    [Fact]
    public void Buffs_end_with_the_stage_and_never_reach_the_next_player()
    {
        BeginQuietly(40001);
        string grant = Raise(AttrId.AtkPercent, 10000, "SuppliesesSystem");
        string halo = Mod("PartnerHalo", "<PartnerType>All</PartnerType><ModifierId>2</ModifierId>");
        Bless(On("OnModifierAdding OnBattleStart", grant + halo), moreBuffs: BuffOf(2, Always(grant)));
        // Three times the attack is the base, 100 percent from the hero's own grant and 100
        // percent from buff 2, which the halo hands out.
        Assert.Equal(3 * Attack, Hero.GetAttack());

        StageManager.Ins.EnterStage<LoginStage>();
        Play(0.1f);
        BeginQuietly(40001);
        // Raises the event that the old buff listened to. A listener left over from the first game
        // would raise the new hero's attack here.
        StartBattle();
        Assert.Equal(Attack, Hero.GetAttack());
    }
}
