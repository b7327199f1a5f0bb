/*
 * Tries the kinds of modifier one by one: bonuses from companions, attack drawn from other
 * attributes, shorter cool-downs, raised or cast skills, and a jump. A test builds the modifier as
 * XML, gives it to the hero with Bless and compares attributes, hits or positions with numbers
 * worked out beforehand. Several then call TakeOff and expect the old values back, on the
 * companions too.
 */
using Kestrune.Skill.SkillSystem;

namespace Kestrune.Tests.Client.Skills;

/// <summary>What each kind of modifier does, and that switching it on again adds nothing.</summary>
public sealed class ModifierTests : SkillTest
{
    /// <summary>
    /// The second event keeps coming while the buff lasts, so a modifier that added its bonus anew
    /// each time would be found out.
    /// </summary>
    private const string Often = "OnModifierAdding OnModifierUpdate";

    [Fact]
    public void Bonuses_for_companions_follow_who_is_there()
    {
        BeginQuietly(40001);
        string each = Mod("AlterAttributeByPartner",
            $"<PartnerType>All</PartnerType><Attribute>{AttrId.CritRate}</Attribute>{Fixed("Value", 500)}");
        string halo = Mod("PartnerHalo", "<PartnerType>All</PartnerType><ModifierId>2</ModifierId>");
        string larger = Mod("EntityScale", "<Scale>0.5</Scale><Partner>All</Partner>");
        Bless(On("OnModifierAdding OnPartnerChanged", each + halo + larger), moreBuffs: BuffOf(2, Always(Lamp)));
        Play(0.02f);
        GameRules.EquipPartner(1, 40002);
        List<PartnerEntity> both = GameRules.Partners[..2];
        // 500 for each of the two companions.
        Assert.Equal(1000, Bonus(AttrId.CritRate));
        Assert.All(both, partner => Assert.Equal((7, 1.5f), (Bonus(AttrId.DodgeRate, partner), partner.ModelScale)));
        // In the same step, in which the buff hears nothing more.
        GameRules.EquipPartner(2, 40003);
        Play(0.02f);
        // The third companion came in the step of the second and still has to be counted: 3 * 500.
        Assert.Equal(1500, Bonus(AttrId.CritRate));

        // Taking the skill off must also undo what the halo and the scale did to the companions.
        TakeOff();
        Assert.Equal(0, Bonus(AttrId.CritRate));
        Assert.All(both, partner => Assert.Equal((0, 1), (Bonus(AttrId.DodgeRate, partner), partner.ModelScale)));
    }

    [Fact]
    public void A_companion_without_a_kind_is_counted_but_gets_no_bonus_for_all_kinds()
    {
        CompanionCombineConfig row = CompanionCombineConfigTable.Ins.GetConfigItemById(40002)!;
        int kind = row.CompanpionType;
        // The row belongs to the shared table, so its kind is put back in finally, even if the
        // start fails.
        row.CompanpionType = 0;
        try { BeginQuietly(40001, 40002); }
        finally { row.CompanpionType = kind; }
        string each = Mod("AlterAttributeByPartner",
            $"<PartnerType>All</PartnerType><Attribute>{AttrId.CritRate}</Attribute>{Fixed("Value", 500)}");
        Bless(Always(each) + When("PartnerCount", "<Partner>All</Partner><CompareType>Equal</CompareType><Value>2</Value>", Lamp));
        // Both companions are counted, but only the one with a kind brings its 500.
        Assert.Equal((500, true), (Bonus(AttrId.CritRate), IsLit));
    }

    /// <summary>
    /// From health, the whole new value is added to the attack. From the critical rate only the
    /// part above 5000 counts: 6500 leaves 1500, which is 15 percent, and 4000 adds nothing.
    /// </summary>
    [Theory]
    [InlineData("HealthPoint", AttrId.Hp, 500, Attack + Health + 500)]
    [InlineData("CritRate", AttrId.CritRate, 6500, Attack * 115 / 100)]
    [InlineData("CritRate", AttrId.CritRate, 4000, Attack)]
    public void Attack_follows_another_attribute(string source, int attribute, int more, long attack)
    {
        BeginQuietly();
        Bless(Always(Mod("AddAttackByAttribute", $"<Attribute>{source}</Attribute>{Fixed("CompareValue", 5000)}")));
        Hero.attrComp.GetAttributeById(attribute)!.AddBonusValue(more);
        Hero.attrComp.CalculateAttributeById(attribute);
        Assert.Equal(attack, Hero.GetAttack());

        TakeOff();
        // Calculated once more after the buff is gone, to show that a change of the source no
        // longer reaches the attack.
        Hero.attrComp.CalculateAttributeById(attribute);
        Assert.Equal(Attack, Hero.GetAttack());
    }

    /// <summary>
    /// 20000 is two seconds, and 1.5 stops at 0 instead of going below. As a percentage, 5000 takes
    /// half. MaxSkill shortens only the skill with the longest wait.
    /// </summary>
    [Theory]
    [InlineData("AllSkill", "false", 20000, "3 3 0")]
    [InlineData("AllSkill", "true", 5000, "2.5 2.5 0.75")]
    [InlineData("MaxSkill", "false", 20000, "5 3 1.5")]  // the later of two alike
    public void Cool_downs_are_shortened(string which, string isPercent, int by, string left)
    {
        BeginQuietly();
        SkillEntity[] skills = [Wear(70001), Wear(70002), Wear(70003)];
        foreach ((SkillEntity skill, float seconds) in skills.Zip([5, 5, 1.5f])) skill.SetCoolingTime(seconds);
        Bless(Always(Mod("CoolingUpgrade",
            $"<CoolingType>{which}</CoolingType><IsPercent>{isPercent}</IsPercent>{Fixed("CoolingNum", by)}")));
        Assert.Equal(left, string.Join(' ', skills.Select(skill => skill.CoolingTime)));
    }

    [Fact]
    public void Another_skill_is_raised_once_it_is_worn()
    {
        BeginQuietly();
        string bonuses = Fixed("arg1_bonus", 10000) + Fixed("arg4_bonus", 5000);
        Bless(On(Often, Mod("SuperiorSkill", $"<SkillID>70003</SkillID>{bonuses}<system>StarTreasuresSystem</system>")));
        AddDummy(1);
        // Worn only after the blessing, so the bonus has to find the skill on a later update.
        SkillEntity boulders = Wear(70003);
        Play(0.1f);
        Cast(70003);
        Play(2);
        // The bonus of 5000 is one half, so each of the four hits deals 3/2 of Arg0. Added again
        // with each update, it would be far more.
        Assert.Equal(Enumerable.Repeat(boulders.Arg0 * 3L / 2, 4), Hits.Select(hit => hit.Damage));

        TakeOff();
        Assert.Equal((0, 0), (boulders.ArgBonus_1, boulders.Star_Damge));
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void An_owned_skill_of_a_grade_is_cast_at_its_own_level(int grade, bool isOwned)
    {
        BeginQuietly();
        AddDummy(1);
        PracticeFight.GiveSkills(level: 9, 70001);
        // An id of -1 picks by grade among the owned skills. The only one given has grade 1, so
        // for grade 2 nothing is cast.
        Bless(Always(Mod("DeploySkill", $"<SkillID>-1</SkillID><SkillQuality>{grade}</SkillQuality>")));
        Play(2);
        Assert.Equal(isOwned ? [SkillLevelConfigTable.Ins.GetConfigByLevel(70001, 9)!.param0] : [], Hits.Select(hit => hit.Damage));
    }

    [Fact]
    public void A_walking_hero_jumps_ahead()
    {
        BeginQuietly();
        // A distant goal keeps him walking, which gives the jump its direction.
        Hero.moveComp!.MoveOffset(100);
        Bless(Always(Mod("EntityFlash", "<FlashDis>3</FlashDis>") + Mod("EntityModel", "<ModelName>anything</ModelName>")));
        Play(0.04f);
        // Three from the jump and a little from walking; the model name that nobody knows must not
        // get in the way.
        Assert.InRange(Hero.GetPosition().X, 3, 3.3);
    }
}
