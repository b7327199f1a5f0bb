/*
 * Checks how summons come, strike and leave. Call makes one by an operation, with a duration of
 * its own, while Keeping puts it into a buff, where it lasts as long as the buff does. Both take
 * their common elements from Members, which also defines the skill that the summon strikes with.
 * EnterGameMode serves as the clearing between two fights, and TakeOff ends the skill behind a
 * kept summon. What remains is read from Summons, and who struck how hard from Hits.
 */
using Kestrune.Skill.SkillSystem;
using static Kestrune.Skill.SkillSystem.SummonAiActionType;

namespace Kestrune.Tests.Client.Skills;

/// <summary>Summons, above all those that no active skill calls.</summary>
public sealed class SummonTests : SkillTest
{
    /// <summary>
    /// TwinBuff does its work by its id: the tests define it without any nodes, and still a second
    /// drone appears while the hero has it.
    /// </summary>
    private const int DroneTalent = 71001, TwinSkill = 990003, TwinBuff = 5000201;

    private static string Members(SummonAiActionType kind)
    {
        // Defined along with the elements that refer to it, so the skill exists before a summon is
        // made from them.
        Define(OtherSkill, Damage());
        return $"<EntityPrefab>{Figure}</EntityPrefab><AiComponent>{kind}</AiComponent>"
            + $"<EqualSkills><int>{OtherSkill}</int><int>0</int></EqualSkills>" + Fixed("Attack", 5000) + Fixed("AttackSpeed", 10000);
    }

    /// <summary>
    /// Duration and speed are in ten-thousandths here: five seconds are 50000, and 40000 is the
    /// same speed as the plain 4 in Keeping.
    /// </summary>
    private static void Call(SummonAiActionType kind, int seconds) =>
        Cast(Op("SummonEntity", Members(kind) + Fixed("Duration", seconds * 10000) + Fixed("MoveSp", 40000)));

    private static string Keeping(SummonAiActionType kind) =>
        Always(Mod("CreateSummonEntity", Members(kind) + "<MoveSpeed>4</MoveSpeed>"));

    /// <summary>
    /// Taken from the enum, so a new kind joins the test by itself and is expected to strike unless
    /// it is excepted there.
    /// </summary>
    public static TheoryData<SummonAiActionType> Kinds => [.. Enum.GetValues<SummonAiActionType>()];

    [Theory]
    [MemberData(nameof(Kinds))]
    public void A_kept_summon_outlasts_a_clearing_and_takes_nobody_with_it(SummonAiActionType kind)
    {
        BeginQuietly();
        // The lightning cloud does not come without a boss.
        AddDummy(1).IsBoss = true;
        Bless(Keeping(kind));
        Play(3);
        Assert.Equal(kind is not (None or Snowman or SliverwingChariot), Hits.Count > 0);

        // The newcomers take the slots of whatever the summon had called.
        GameRules.GameMode!.EnterGameMode();
        List<Combat> units = [Hero, .. Enumerable.Range(0, 9).Select(i => AddDummy(1 + 0.1f * i))];
        TakeOff();
        Play(2);
        // A summon that ended by clearing remembered slots would take a newcomer with it; the slot
        // would then no longer hold the same object.
        Assert.All(units, unit => Assert.Same(unit, UnitManager.GetUnit(unit.unitId)));
        Assert.Empty(Summons);
        Assert.Null(SkillManager.Ins.SimulateAction);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(TwinBuff, 2)]
    public void Drones_wait_for_an_enemy_and_a_twin_comes_back_after_a_clearing(int buff, int drones)
    {
        BeginQuietly();
        // The row with 0 casts the same document with an empty buff of another id, as the
        // comparison without a twin.
        Cast(AddBuff(buff) + AddBuff(6000301) + AddBuff(Buff),
            BuffOf(buff, "") + BuffOf(6000301, "") + BuffOf(Buff, Keeping(SmallDrone)));
        Play(2);
        GameRules.GameMode!.EnterGameMode();
        AddDummy(1);
        Play(0.5f);
        // Counts distinct attackers, because one drone may strike several times.
        Assert.Equal(drones, Hits.Select(hit => hit.Attacker).Distinct().Count());
        Assert.All(Hits,
            hit => Assert.Equal((Attack / 2, true), (hit.Damage, hit.Attacker.GetModelName()!.Contains("Passive Skills"))));
    }

    [Fact]
    public void A_twin_leaves_with_the_first_drone()
    {
        BeginQuietly();
        // The twin's buff belongs to a skill of its own that stays on, so the twin leaves on
        // account of the first drone and not because its buff ended.
        Define(TwinSkill, AddBuff(TwinBuff), BuffOf(TwinBuff, ""));
        Cast(TwinSkill);
        Call(SmallDrone, 1);
        Assert.Equal(2, Summons.Count);
        Play(1.2f);
        Assert.Empty(Summons);
    }

    [Fact]
    public void The_talents_drone_comes_back_as_strong_as_the_hero_is_then_and_ends_with_its_talent()
    {
        BeginQuietly();
        Hero.skillComp!.AddPassiveSkill(DroneTalent, 1);
        EnemyEntity enemy = AddDummy(1);
        Play(1);
        long first = Hits[0].Damage;

        UnitManager.RecycleUnit(enemy);
        // Long enough without an enemy for the first drone to leave. The next one is made after
        // the attack has doubled.
        Play(20);
        Set(Hero, AttrId.Attack, 2 * Attack);
        AddDummy(1);
        Play(0.9f);
        // If no drone came back, the last hit would still be an old one and the comparison would
        // fail.
        Assert.Equal(2 * first, Hits[^1].Damage);

        TakeOff(DroneTalent);
        Hits.Clear();
        Play(3);
        Assert.Empty(Hits);
    }

    [Fact]
    public void A_kept_summon_grows_with_its_skill()
    {
        BeginQuietly();
        AddDummy(1);
        Bless(Keeping(SmallDrone));
        Play(2);
        long first = Hits[^1].Damage;
        // Set before the upgrade is announced, so that whatever the upgrade works out again finds
        // the new attack.
        Set(Hero, AttrId.Attack, 2 * Attack);
        EventDispatcher.TriggerEvent(EventID.SKILL_UPGRADE, TestSkill, 2);
        Play(2);
        Assert.Equal(2 * first, Hits[^1].Damage);
    }

    [Fact]
    public void The_ghost_lets_eight_loose_sooner_when_they_kill_and_takes_them_along()
    {
        BeginQuietly();
        // One health each, so every hit of 400 kills.
        for (int i = 0; i < 12; i++) AddDummy(2 + 0.1f * i, hp: 1);
        Call(Ghost, 5);
        Play(4);
        Assert.Equal(1 + 8, Summons.Count);
        Assert.All(Hits, hit => Assert.Equal(Attack * 4 / 100, hit.Damage));
        // Brings the time to 5.2 seconds, just past the ghost's five; the eight have to be gone
        // with it.
        Play(1.2f);
        Assert.Empty(Summons);
    }

    [Fact]
    public void The_cloud_needs_a_boss_and_strikes_him_harder_up_to_its_full_attack()
    {
        BeginQuietly();
        EnemyEntity enemy = AddDummy(2);
        Call(LightningCloud, 20);
        Play(0.04f);
        Assert.Empty(Summons);

        enemy.IsBoss = true;
        Call(LightningCloud, 20);
        Play(20.1f);
        // Starts at a fifth of the summon's attack of 5000, is 250 stronger at the second strike,
        // and stops at the full 5000 although the cloud goes on for twenty seconds.
        Assert.Equal((1000, 1250, 5000), (Hits[0].Damage, Hits[1].Damage, Hits.Max(hit => hit.Damage)));
    }

    [Fact]
    public void Lightning_strikes_the_middle_of_the_path_and_can_miss_its_target()
    {
        BeginQuietly();
        // The nearer of the two, at about 2.12 against 2.5, but 0.7 beside the line on which the
        // bolt comes down.
        AddDummy(2, y: 0.7f);
        EnemyEntity bystander = AddDummy(2.5f);
        Call(ThunderEjector, 1);
        Play(0.5f);
        Assert.Same(bystander, Assert.Single(Hits).Victim);
    }

    [Fact]
    public void The_king_turns_round_for_an_enemy_behind_him()
    {
        BeginQuietly();
        AddDummy(-1);
        Call(KongKimKing, 3);
        Play(1);
        // 180 degrees is the direction of negative x, where the dummy stands.
        Assert.Equal((180, 1), (Assert.Single(Summons).eulerAngles.Y, Hits.Count));
    }

    [Theory]
    [InlineData(2.9f, true)]
    [InlineData(3.1f, false)]
    public void Three_hornets_sting_whoever_is_near_their_keeper(float x, bool isNear)
    {
        BeginQuietly(40001, 40002);
        foreach (PartnerEntity partner in GameRules.Partners)
        {
            // Otherwise the companions' own strikes would be among the hits.
            partner.aiComp = null;
            Set(partner, AttrId.Attack, 1000);
        }
        AddDummy(x);
        Define(TestSkill, Op("ExecuteScript", "<ScriptName>PartnerAction</ScriptName>"));
        SkillEntity skill = Wear(TestSkill);
        (skill.ArgBonus_0, skill.ArgBonus_1, skill.ArgBonus_2) = (15000, 20000, 30000);
        Set(Hero, AttrId.PartnerDmgPercent, 20000);
        Cast(TestSkill);
        Play(3.4f);
        // Compares number and damage at once: three hornets with four stings each, or an empty
        // list when the enemy stands too far off.
        Assert.Equal(Enumerable.Repeat(6000L, isNear ? 3 * 4 : 0), Hits.Select(hit => hit.Damage));
        Assert.Empty(Summons);
    }
}
