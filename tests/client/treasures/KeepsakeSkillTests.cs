/*
 * Holds the skills of treasures and supplies against the numbers in their own descriptions. The
 * level tables supply the skills, and words in the raw description sort them into the lists of
 * cases. A test puts a skill on through the event, brings about what should set it off, and
 * compares attributes or hits with what Named reads from the text for that level. New figures in
 * the tables therefore need no change here, but new wording does: a phrase that is no longer found
 * counts as 0 or drops the skill from a list.
 */
using System.Text.RegularExpressions;
using Kestrune.Skill.SkillSystem;
using Kestrune.Tests.Client.Skills;

namespace Kestrune.Tests.Client.Treasures;

/// <summary>What worn treasures and supplies do in the fight, held against their descriptions.</summary>
public sealed class KeepsakeSkillTests : SkillTest
{
    private const int Level = 7, Fireball = 70001, Meteor = 70010, DroneTalent = 71001;

    /// <summary>
    /// Has to stand above Promises, whose initializer reads its length: static fields are
    /// initialized in the order of the text.
    /// </summary>
    private static readonly int[] Party = [40001, 40002, 40003, 40004];

    /// <summary>Words of a description, the attribute that they promise, and what one of their number is worth.</summary>
    private static readonly (string Words, int Attribute, int Unit)[] Promises =
    [
        ("(?<!敌人|上阵，|</partner>的)攻击力(?:和体力)?提高#%", AttrId.AtkPercent, 100), ("体力提高#%", AttrId.HpPercent, 100),
        ("伙伴的伤害提高#%", AttrId.PartnerDmgPercent, 100), ("伙伴的攻击速度提高#%", AttrId.PartnerAtkSpPercent, 100),
        ("技能的伤害提高#%", AttrId.SkillDmgPercent, 100), ("暴击伤害提高#%", AttrId.CritDmgPercent, 100),
        ("#%的几率闪避", AttrId.DodgeRate, 100), ("敌人攻击力降低#%", AttrId.EnemyAtkPercent, 100),
        ("移速降低#%", AttrId.EnemyMoveSpPercent, 100), ("^每秒多攻击#次", AttrId.AtkSpeed, 10000), ("时限延长#秒", AttrId.BattleTime, 10000),
        ("上阵，攻击力提高#%", AttrId.AtkPercent, 100 * Party.Length),
    ];

    /// <summary>
    /// The level tables have a row for each level, so the id is taken out of the key and repeated
    /// ones are dropped.
    /// </summary>
    private static readonly List<int> _skills =
    [
        .. Built.Get<SuppliesLevelConfigTable>().Rows.Select(row => row.SkillId)
            .Concat(Built.Get<StarTreasuresLevelConfigTable>().Rows.Select(row => row.SkillId)).Select(LevelKey.IdOf).Distinct(),
    ];

    public static TheoryData<int> Every => [.. _skills];
    /// <summary>
    /// Matches the raw text, where a tag still stands in place of the number. Named searches the
    /// text after the numbers have been filled in, so its patterns look different.
    /// </summary>
    public static TheoryData<int> Striking => Saying("(?<!总)攻击力<[^>]*>%的(范围)?伤害", _skills);
    public static TheoryData<int> Healing => Saying("恢复", _skills);
    public static TheoryData<int> FavouringAKind => Saying("<partner=", _skills);
    public static TheoryData<int> FavouringASkill => Saying("<skill=", _skills);
    public static TheoryData<int> Hastening => Saying("冷却缩短", _skills);

    /// <summary>The number that stands for # in the description; 0 where the words are missing.</summary>
    private static decimal Named(int skill, string words, int level = Level)
    {
        SkillLevelConfig row = SkillLevelConfigTable.Ins.GetConfigByLevel(skill, level)!;
        string text = UIUtil.ParserDescription(SkillDetailConfigTable.Ins.Find(skill)!.CN_Description, row);
        // The first match counts, and its first group is the number. Any other group in the words
        // must therefore be non-capturing, as in (?:范围)?.
        return Regex.Match(text, words.Replace("#", @"([\d.]+)")) is { Success: true } it ? decimal.Parse(it.Groups[1].Value) : 0;
    }

    private static void PutOn(int skill) => EventDispatcher.TriggerEvent(EventID.SKILL_EQUIP, skill, Level);

    /// <summary>As the hero has it, so that a bonus counts only where his formulas read it.</summary>
    private static long Has(int attribute) => attribute switch
    {
        AttrId.AtkPercent => (long)Hero.GetAttack() * 10000 / Attack,
        AttrId.HpPercent => (long)Hero.GetBigAttrValue(AttrId.Hp, true) * 10000 / Health,
        AttrId.CritDmgPercent => (long)Hero.GetBigAttrValue(attribute, true),
        _ => Hero.GetIntAttrValue(attribute, true),
    };

    [Theory]
    [MemberData(nameof(Every))]
    public void It_grants_what_it_names_at_each_level_until_it_is_taken_off(int skill)
    {
        BeginQuietly(Party);
        // Taken before the skill is put on. An attribute that several promises share appears once.
        var bare = Promises.Select(it => it.Attribute).Distinct().ToDictionary(id => id, Has);
        // Goes through bare in the same order as Promised does, so the two arrays can be compared
        // place by place.
        long[] Granted() => [.. bare.Select(it => Has(it.Key) - it.Value)];
        // Adds up the promises for one attribute: 5% more attack makes 500, and 5% for each
        // companion in the battle makes 2000 with a party of four.
        long[] Promised(int level) =>
            [.. bare.Keys.Select(id =>
                (long)Promises.Where(it => it.Attribute == id).Sum(it => Named(skill, it.Words, level) * it.Unit))];

        PutOn(skill);
        Assert.Equal(Promised(Level), Granted());
        int top = SkillLevelConfigTable.Ins.Rows.Where(row => row.skill == skill).Max(row => row.level);
        // The new level has to replace the old one; if it were added on top, the gain would be
        // that of both levels.
        EventDispatcher.TriggerEvent(EventID.SKILL_UPGRADE, skill, top);
        Assert.Equal(Promised(top), Granted());
        TakeOff(skill);
        Assert.All(Granted(), value => Assert.Equal(0, value));
    }

    [Theory]
    [MemberData(nameof(FavouringAKind))]
    public void The_companions_of_the_kind_that_it_links_to_gain_more_than_the_others(int skill)
    {
        BeginQuietly(40002, 40003, 40004, 40011);
        double[] bare = [.. Companions.Present.Select(it => (double)it.GetAttack())];
        PutOn(skill);

        // The tag of the link carries the number of the kind, which is read like any other number.
        var kind = (PartnerType)(int)Named(skill, "<partner=#>");
        double[] gains = [.. Companions.Present.Select((it, i) => (double)it.GetAttack() / bare[i])];
        int favourite = Companions.Present.IndexOf(Assert.Single(Companions.Of(kind)));
        // Dividing by the others' gain takes out what everybody receives: 1.21 against 1.1 leaves
        // the 10% of the favoured kind. The tolerance allows for attacks rounded to whole numbers.
        double others = gains.Where((_, i) => i != favourite).Average();
        Assert.Equal(1 + (double)Named(skill, "</partner>的攻击力提高#%") / 100, gains[favourite] / others, 0.005);
    }

    [Fact]
    public void A_hero_who_outlives_his_player_takes_nothing_from_the_next()
    {
        BeginQuietly();
        PutOn(50007);
        // The same hero under a new player, who never received the bonus. Taking the skill off
        // must leave him at 0 and not below.
        GameRules.player = new PlayerEntity { heroEntity = Hero };
        TakeOff(50007);
        Assert.Equal(0, GameRules.player.GetSuppliesSystemEquipdAttr(AttrId.AtkPercent, PartnerType.None));
    }

    [Theory]
    [MemberData(nameof(Striking))]
    public void It_deals_what_it_names_as_often_as_it_says(int skill)
    {
        BeginQuietly();
        AddDummy(1.3f).IsBoss = true;
        PutOn(skill);
        // Hits, a wound and a deployed skill together cover the different occasions on which these
        // skills strike, so the test need not know which one a skill waits for.
        for (int i = 0; i < 8; i++) Hero.modifierComp!.OnOwnerHit();
        Hero.modifierComp!.OnBeHurt();
        Hero.modifierComp.OnSkillDeploy(Fireball);
        Play(2.8f);

        // Uses the attack after the skill was put on, since the skill may raise it as well.
        long damage = (long)(Named(skill, "攻击力#%的(?:范围)?伤害") * (long)Hero.GetAttack() / 100);
        // Where the text names no number of strikes or bombs, Named gives 0 and one hit is
        // expected.
        Assert.Equal(Enumerable.Repeat(damage, Math.Max(1, (int)Named(skill, "#(?:次攻击力|颗炸弹)"))), Hits.Select(hit => hit.Damage));
    }

    [Theory]
    [MemberData(nameof(Healing))]
    public void It_heals_what_it_names(int skill)
    {
        BeginQuietly();
        PutOn(skill);
        EventDispatcher.TriggerEvent(EventID.BATTLE_ENTER_BATTLE, 0);
        // Read with the skill on, because it may raise the full health of which the percentage is
        // taken.
        long full = (long)Hero.GetBigAttrValue(AttrId.Hp, true);
        // Leaves exactly 1000, so there is room for the healing and it is not cut off at full
        // health.
        Hero.TakeDamage(AddDummy(1.3f), Hero.GetHealth() - 1000, false);
        Play(1);
        Assert.Equal(1000 + (long)(Named(skill, "恢复#%") * full / 100), (long)Hero.GetHealth());
    }

    [Theory]
    [InlineData(60005, AttrId.AtkSpeed, "多攻击#次", 10000)]
    [InlineData(60018, AttrId.BaseDmgPercent, "普攻伤害提高#%", 100)]
    public void It_strengthens_the_hero_for_as_long_as_it_says(int skill, int attribute, string words, int unit)
    {
        BeginQuietly();
        AddDummy(1.3f);
        PutOn(skill);
        for (int i = 0; i < 10; i++) Hero.modifierComp!.OnOwnerHit();
        // Stops 0.2 seconds before the named time is over; the next 0.4 lead to 0.2 seconds after
        // it. A named 5 is thus checked at 4.8 and 5.2.
        Play((float)Named(skill, "#秒内") - 0.2f);
        Assert.Equal(Named(skill, words) * unit, Bonus(attribute));
        Play(0.4f);
        Assert.Equal(0, Bonus(attribute));
    }

    [Theory]
    [MemberData(nameof(FavouringASkill))]
    public void It_strengthens_a_skill_that_is_put_on_after_it(int skill)
    {
        BeginQuietly();
        PutOn(skill);
        Play(0.1f);
        // Cast wears the skill only now, so the bonus has to reach an entity that did not exist
        // when the keepsake was put on. 30% are 3000.
        Assert.Equal(Named(skill, "</skill>的伤害提高#%") * 100, Cast((int)Named(skill, "<skill=#>")).Wuzi_Damage);
    }

    [Theory]
    [MemberData(nameof(Hastening))]
    public void It_shortens_a_cool_down(int skill)
    {
        BeginQuietly();
        AddDummy(1.3f);
        // Starts cooling as soon as it is worn. Another skill is cast below, so its own deployment
        // does not disturb the time.
        SkillEntity cooling = Wear(Meteor);
        PutOn(skill);
        Cast(Fireball);
        Play(0.1f);
        // What is left is the full time less the 0.1 seconds played and the seconds named; 0.05
        // allows for the length of a step.
        Assert.Equal(cooling.Config.Cd - 0.1f - (float)Named(skill, "缩短#秒"), cooling.CoolingTime, 0.05);
    }

    [Theory]
    [InlineData(50002, 2, false)]
    [InlineData(60003, 1, true)]
    public void It_changes_the_talents_drone_from_the_next_fight_on(int skill, int drones, bool isGold)
    {
        BeginQuietly();
        Hero.skillComp!.AddPassiveSkill(DroneTalent, 1);
        EnemyEntity enemy = AddDummy(1);
        Play(1);
        string? plain = Assert.Single(Drones()).GetModelName();

        PutOn(skill);
        UnitManager.RecycleUnit(enemy);
        // Without an enemy the old drone leaves, so the ones counted later were made with the
        // keepsake on.
        Play(20);
        Hits.Clear();
        AddDummy(1);
        Play(2);

        Assert.Equal(drones, Drones().Count);
        Assert.All(Drones(), drone => Assert.Equal(isGold, drone.GetModelName() != plain));

        // Finds drones by their hits, so one that has not struck is not counted. For that reason
        // Hits is cleared before the second fight.
        List<SummonsEntity> Drones() => [.. Hits.Select(hit => hit.Attacker).OfType<SummonsEntity>().Distinct()];
    }

    [Theory]
    [InlineData(50010)]
    [InlineData(60010)]
    public void Hornets_and_wishes_come_only_when_an_enemy_is_near(int skill)
    {
        BeginQuietly();
        SkillMgr.Ins.Items[Meteor] = new SkillItem { ItemConfigId = Meteor, Level = 1 };
        PutOn(skill);
        Play(1);
        // Nothing may be waiting either: a strike that was merely scheduled would otherwise go
        // unnoticed until the enemy came.
        Assert.Equal((0, 0), (Summons.Count, SkillManager.Ins.Scheduled));
        AddDummy(1.3f);
        Play(3);
        Assert.NotEmpty(Hits);
    }
}
