/*
 * Checks skills from the talent, synergy and necklace tables against real config rows, so the
 * theory cases grow with the data. Each test starts a quiet fight, gives the hero a skill, lets
 * time run with Play and compares recorded hits or health with a value computed from the row. The
 * necklace test instead sends server messages and compares two runs of one skill.
 */
using Kestrune.Tests.Client.Skills;

namespace Kestrune.Tests.Client.Growth;

/// <summary>The skills of talents and synergies, and those that necklaces favour, with their real documents and rows.</summary>
public sealed class GrowthSkillTests : SkillTest
{
    /// <summary>
    /// Keys of zero or below mean no skill and go before LevelKey.IdOf; Distinct then leaves one
    /// case per skill id.
    /// </summary>
    private static readonly List<int> _lent =
    [
        .. Built.Get<CommonTalentConfigTable>().Rows.Select(row => row.SkillId)
            .Concat(Built.Get<SynergyConfigTable>().Rows.Select(row => row.SkillId)).Where(key => key > 0).Select(LevelKey.IdOf).Distinct(),
    ];

    public static TheoryData<int> Striking => Saying("伤害", _lent);
    public static TheoryData<int> Healing => Saying("恢复", _lent);
    public static TheoryData<int> Necklaces =>
        [.. Built.Get<ItemConfigTable>().GetItemIdsByCategory(ItemConfigTable.Category_Necklace)!];

    /// <summary>
    /// Reads level 2 because the tests add the skill at level 2. The value counts in
    /// ten-thousandths: 5000 is half.
    /// </summary>
    private static int Strength(int skill) => SkillLevelConfigTable.Ins.GetConfigByLevel(skill, 2)!.param0;

    [Theory]
    [MemberData(nameof(Striking))]
    public void A_skill_deals_what_its_level_says(int skill)
    {
        BeginQuietly();
        AddDummy(1.2f);
        Hero.skillComp!.AddPassiveSkill(skill, 2);
        Play(2.5f);
        // Distinct must leave exactly one value, so a stray hit of another size fails, and so does
        // no hit.
        Assert.Equal([Attack * Strength(skill) / 10000], Hits.Select(hit => hit.Damage).Distinct());
    }

    [Theory]
    [MemberData(nameof(Healing))]
    public void A_wound_sets_off_a_healing_skill(int skill)
    {
        BeginQuietly();
        Hero.skillComp!.AddPassiveSkill(skill, 2);
        // Half the full health is lost first, so whatever stands above 0.5 afterwards was healed.
        Hero.TakeDamage(AddDummy(1.2f), Hero.GetBigAttrValue(AttrId.Hp, true) / 2, false);
        Play(0.5f);
        Assert.InRange(Hero.GetHealthPercent() - 0.5f, Strength(skill) / 10000f - 0.011f, Strength(skill) / 10000f + 0.011f);
    }

    [Theory]
    [MemberData(nameof(Necklaces))]
    public void The_favoured_skill_hits_harder_only_while_the_necklace_is_worn(int item)
    {
        const int Level = 5;
        NecklaceSkillConfig row = NecklaceSkillConfigTable.Ins.GetConfigByLevel(item, Level)!;
        BeginQuietly();
        AddDummy(1.2f);
        var skill = Wear(row.skill);
        Receive(Game.NecklaceOwnedList,
            new S2CNecklaces { Necklaces = { new NecklaceObj { NecklaceId = 1, ConfigId = item, Level = Level } } });

        double worn = HardestHit(wearing: 1), bare = HardestHit(wearing: 0);
        // A bonus of 2000 would make the expected ratio 1.2.
        Assert.Equal(1 + row.skillDamageBonus / 10000.0, worn / bare, 0.02);

        double HardestHit(int wearing)
        {
            Receive(Game.NecklaceWear, new S2CWearNecklace { EquippedNecklack = wearing });
            // Hits of the previous run must go, or Max would pick the worn result again for the
            // bare one.
            Hits.Clear();
            Hero.skillComp!.ForceDeploySkill(skill);
            Play(12);
            return (double)Hits.Max(hit => hit.Damage);
        }
    }
}
