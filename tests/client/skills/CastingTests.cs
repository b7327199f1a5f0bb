/*
 * Covers how skill documents are read, in which order SkillManager's clock runs its actions, and
 * how a skill goes from cooling to ready, releasing and cooling again. The document tests go
 * through Define or a temporary file and look at what SkillLogicConfig returns. The others begin a
 * quiet battle, schedule actions or cast, and move the time with Play.
 */
using Kestrune.Skill.SkillSystem;

namespace Kestrune.Tests.Client.Skills;

/// <summary>Documents, the clock, and a skill's way from ready to ready.</summary>
public sealed class CastingTests : SkillTest
{
    [Fact]
    public void A_broken_document_costs_only_itself_and_copies_share_nothing()
    {
        ExpectError("NoSuchOperation");
        Define(990009, Op("NoSuch", ""));
        // An empty Value falls back to 10000, and the unknown element is ignored.
        Define(TestSkill, Op("Damage", "<Value /><Unknown /><Target><TargetTypes>Hero Enemy</TargetTypes></Target>"),
            more: "<SpellPos><x>2</x><y>0.5</y></SpellPos>");
        Assert.Null(SkillLogicConfig.Ins.GetConfigItemById(990009));

        static DamageOperation Read() => (DamageOperation)SkillLogicConfig.Ins.GetConfigItemById(TestSkill)!.OperationList[0];
        // Changes one copy only; the next Read must still find 10000.
        Read().Value.Value = 1;
        Assert.Equal((10000, TargetEntityType.Hero | TargetEntityType.Enemy), (Read().Value.Value, Read().Target.TargetTypes));
        Assert.Equal(new SkillVector(2, 0.5f), SkillLogicConfig.Ins.GetConfigItemById(TestSkill)!.SpellPos);
    }

    [Fact]
    public void One_document_may_hold_several_skills()
    {
        const string Both = """
            <SkillConfig><AllSkillConfigs>
              <SkillConfigData><Id>990011</Id><Cd>3</Cd></SkillConfigData><SkillConfigData><Id>990012</Id></SkillConfigData>
            </AllSkillConfigs></SkillConfig>
            """;
        // A store of its own, so that loading this file leaves the shared one alone.
        var store = new SkillLogicConfig { LoadType = SkillLogicConfig.ByKey };
        string file = Assets.FileNames[SkillLogicConfig.Key] = Path.GetTempFileName();
        File.WriteAllText(file, Both);
        bool isLoaded = false;
        store.InitAsync(() => isLoaded = true);
        Play(0.1f);
        File.Delete(file);
        // The file is gone by now, so its entry must not stay for a later load by this key.
        Assets.FileNames.Remove(SkillLogicConfig.Key);

        Assert.True(isLoaded);
        // The second skill names no Cd and gets 1.
        Assert.Equal((3, 1), (store.GetConfigItemById(990011)!.Cd, store.GetConfigItemById(990012)!.Cd));
        Assert.Equal(1, SkillConfigMgr.Deserializable<SkillConfig>(Both).GetSkillConfig(990012)!.Cd);
    }

    [Fact]
    public void The_clock_keeps_the_order_reaches_what_is_added_and_stops_at_a_clearing()
    {
        BeginQuietly();
        SkillManager clock = SkillManager.Ins;
        string heard = "";
        clock.AddTimingAction(() => heard += "a", 0);
        // At 0.01 this adds an action that is due 0.01 later. It therefore runs after b, although
        // this line comes before b's, and still within the same Play.
        clock.AddTimingAction(() => clock.AddTimingAction(() => heard += "c", 0.01f), 0.01f);
        clock.AddTimingAction(() => heard += "b", 0.01f);
        // Given 0.05 seconds it is called twice, while the one given 0 is not called at all.
        clock.AddSimulateAction(_ => heard += "-", 0.05f);
        clock.AddSimulateAction(_ => heard += "never", 0);
        Play(0.1f);
        Assert.Equal("abc--", heard);

        // Both actions are due at the same moment. The clearing was added first, so the one behind
        // it must no longer run.
        clock.AddTimingAction(clock.ClearAll, 0.01f);
        clock.AddTimingAction(() => heard += "never", 0.01f);
        Play(0.1f);
        Assert.Equal("abc--", heard);
    }

    /// <summary>
    /// Waiting time is real time multiplied by the speed: 1.25 * 0.84 = 1.05 seconds is enough,
    /// 0.96 is not, and at speed 0 no amount of time is.
    /// </summary>
    [Theory]
    [InlineData(0, 9, 0)]
    [InlineData(1, 0.96f, 0)]
    [InlineData(1, 1.04f, 1)]
    [InlineData(1.25f, 0.84f, 1)]
    public void A_second_of_waiting_goes_with_the_battle_speed(float speed, float seconds, int hits)
    {
        BeginQuietly();
        AddDummy(1);
        EventDispatcher.TriggerEvent(EventID.BATTLE_SPEED_CHANGED, speed);
        Cast(Op("WaitTime", $"<WaitTime>1</WaitTime><CallBack>{Damage()}</CallBack>"));
        Play(seconds);
        Assert.Equal(hits, Hits.Count);
    }

    [Fact]
    public void A_new_skill_cools_first_and_later_cool_downs_follow_the_heros_rate()
    {
        BeginQuietly();
        AddDummy(1);
        Set(Hero, AttrId.SkillCdPercent, 5000);
        Define(TestSkill, Damage(), more: "<Cd>2</Cd><SpellTime>0.5</SpellTime>");
        List<(SkillState State, float Left, float Total)> told = [];
        EventDispatcher.AddEventListener<int, SkillState, float, float>(EventID.SKILL_STATE_UPDATE,
            (_, state, left, total) => told.Add((state, left, total)));
        SkillEntity skill = Wear(TestSkill);

        // A newly worn skill cools for its full 2 seconds, so a click after 1.9 does nothing.
        Play(1.9f);
        EventDispatcher.TriggerEvent(EventID.SKILL_ONCLICK_DEPLOY, TestSkill);
        Assert.Empty(Hits);

        Play(0.2f);
        // Forgets the reports of the first cool-down, so that only the cast below is judged.
        told.Clear();
        EventDispatcher.TriggerEvent(EventID.SKILL_ONCLICK_DEPLOY, TestSkill);
        // Comes while the skill is releasing. It must neither allow a second hit nor spare the
        // skill its cool-down.
        skill.SetCoolingTime(0);
        Play(1.6f);
        Assert.Single(Hits);
        Assert.Equal([(SkillState.Releasing, 0.5f), (SkillState.Cooling, 2), (SkillState.Ready, 0)],
            told.Select(it => (it.State, it.Total)).Distinct());
        // The rate of 5000 halves the wait: 1 second is left of a total that is still told as 2.
        // With the 0.5 of the release, the skill is ready within the 1.6 seconds played.
        Assert.Equal(1, told.Find(it => it.State == SkillState.Cooling).Left, 0.03);
    }
}
