/*
 * Runs one test per hero in the table, with the skill's own description as the expected result.
 * The text is searched for what sets the skill off (a number of hits, being hit, or nothing
 * special) and for its percentage of the attack; the test provides the trigger and looks for that
 * damage among the recorded hits.
 */
using System.Text.RegularExpressions;
using Kestrune.Tests.Client.Skills;

namespace Kestrune.Tests.Client.Heroes;

/// <summary>The heroes' own skills, with their real documents and rows.</summary>
public sealed class HeroSkillTests : SkillTest
{
    public static TheoryData<int> Every => [.. Built.Get<HeroListConfigTable>().AllHeroIds];

    [Theory]
    [MemberData(nameof(Every))]
    public void A_skill_sets_off_as_it_says_and_deals_what_it_says(int heroId)
    {
        HeroListConfig row = HeroListConfigTable.Ins.Find(heroId)!;
        BeginQuietly();
        EnemyEntity dummy = AddDummy(1.2f);
        Hero.skillComp!.AddPassiveSkill(row.SkillId, 1);

        if (Regex.Match(row.skillDesrcription, @"每命中(\d+)次") is { Success: true } hits)
        {
            // One hit fewer than the text asks for: with "每命中5次" four are dealt, and nothing but
            // their damage of 1 may appear until the fifth.
            for (int hit = 1; hit < int.Parse(hits.Groups[1].Value); hit++) dummy.TakeDamage(Hero, 1, false);
            Play(2);
            Assert.All(Hits, hit => Assert.Equal(1, hit.Damage));
            dummy.TakeDamage(Hero, 1, false);
        }
        else if (row.skillDesrcription.StartsWith("受击时")) Hero.TakeDamage(dummy, 1, false);
        Play(3);

        long percent = long.Parse(Regex.Match(row.skillDesrcription, @"攻击力(\d+)%").Groups[1].Value);
        Assert.Contains(Attack * percent / 100, Hits.Select(hit => hit.Damage));
    }
}
