/*
 * Checks the numbers a fight is reckoned with: the party's power, the damage of blows and skills,
 * and the attributes behind them. Begin sets up a battle, then Set writes attributes straight onto
 * a unit, or the player gets bonuses as worn items would give them. The results are read back from
 * GameRules or from the unit. Rates and percentages are in ten-thousandths, so 10000 means 1 or
 * 100%. Big, Int and Text read the hero's attributes as big number, integer and displayed text.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.Battle;

/// <summary>Power, damage and attributes, on which the balance rests.</summary>
public class FormulaTests : BattleTest
{
    [Fact]
    public void Power_of_a_hero_alone()
    {
        Begin();
        foreach ((int id, long value) in new[] { (1, 1000L), (7, 2000), (14, 15000), (21, 2000), (35, 10000), (5, 10000),
            (8, 1000), (9, 0), (20, 0), (2, 5000) })
            Set(Hero, id, value);
        // The number can be retraced: 1000 attack × 1.1 for criticals (0.8 + 0.2 × 1.5) × 0.24 for
        // bosses (0.05 + 0.95 × 0.2) × 1.1 for double hits is 290.4, cut to 290. Health adds its
        // 5000.
        Assert.Equal(5290, GameRules.CalculateFight(false));

        // More than always critical adds nothing.
        Set(Hero, AttrId.CritRate, 10000);
        BigInteger best = GameRules.CalculateFight(false);
        Set(Hero, AttrId.CritRate, 20000);
        Assert.Equal(best, GameRules.CalculateFight(false));
    }

    [Fact]
    public void The_power_counts_companions_skills_and_every_rate()
    {
        Begin(companions: 40001);
        Hero.skillComp!.AddSkill(70001, 1);
        // Half of the hero's blow counts for this companion. The factor is set by hand so that the
        // result does not depend on the companion's own tables.
        GameRules.Partners[0].PartnerAtkFactor = 5000;
        foreach ((int id, long value) in new[]
        {
            (AttrId.Attack, 1_000_000L), (AttrId.Hp, 7), (AttrId.CritRate, 2500), (AttrId.CritDmgPercent, 18000),
            (AttrId.BossDmgPercent, 12000), (AttrId.BaseDmgPercent, 15000), (AttrId.AtkSpeed, 20000), (AttrId.DoubleHitRate, 3000),
            (AttrId.TripleHitRate, 1000), (AttrId.PartnerAtkSpPercent, 13000), (AttrId.PartnerDmgPercent, 14000),
            (AttrId.SkillDmgPercent, 16000),
        })
            Set(Hero, id, value);
        // A blow is worth 2142000. In a second there are 2.8 of the hero's own, 0.91 of companions and 1.6 of skills.
        Assert.Equal(2_142_000 * 531 / 100 + 7, GameRules.CalculateFight(false));
    }

    /// <summary>Rates of 0 and 20000 leave nothing to chance, except where a draw may be 0.</summary>
    [Theory]
    [InlineData(0, false, 1500)]      // 1000 × 1.5 normal damage
    [InlineData(0, true, 3000)]       // against a boss twice as much
    [InlineData(20000, false, 3750)]  // critical: × 2.5
    [InlineData(20000, true, 7500)]
    public void Normal_hit_of_the_hero(int critRate, bool isBoss, int damage)
    {
        Begin();
        EnemyEntity enemy = AddEnemy(1);
        enemy.IsBoss = isBoss;
        foreach ((int id, long value) in new[] { (1, 1000L), (7, critRate), (14, 25000), (21, 20000), (35, 15000) })
            Set(Hero, id, value);

        Assert.Equal(damage, GameRules.AttackBattleMath(Hero, enemy, out bool isMiss, out bool isCrit));
        Assert.Equal((false, critRate > 0), (isMiss, isCrit));
    }

    [Fact]
    public void A_companions_hit_grows_with_the_heros_attribute_not_its_own()
    {
        Begin(companions: 40001);
        PartnerEntity partner = GameRules.Partners[0];
        Set(partner, AttrId.Attack, 100);
        Set(partner, AttrId.CritRate, 0);
        Set(partner, AttrId.PartnerDmgPercent, 50000);
        Set(Hero, AttrId.PartnerDmgPercent, 12000);
        // 100 × 1.2 from the hero. The companion's own 50000 would make it 500.
        Assert.Equal(120, GameRules.AttackBattleMath(partner, AddEnemy(1), out _, out _));
    }

    [Fact]
    public void A_companion_who_leaves_no_longer_counts_in_the_power()
    {
        Begin(attributes: new() { Attack = 100_000, AtkSpeed = 10000 }, companions: 40001);
        BigInteger together = GameRules.player!.Fight;
        // The event carries the place and the companion's id. No recalculation is asked for, so
        // the power must already have fallen when the call returns.
        EventDispatcher.TriggerEvent(EventID.COMPANION__EQUIP_TAKEOFF, 0, 40001);
        Assert.True(GameRules.player.Fight < together);
    }

    /// <param name="plain">What becomes of 100, then against a boss, and of a critical hit.</param>
    [Theory]
    [InlineData(UnitTypes.Hero, true, 300, 600, 750)]
    [InlineData(UnitTypes.Summons, true, 300, 600, 750)]
    [InlineData(UnitTypes.Partner, true, 120, 240, 300)]
    [InlineData(UnitTypes.Partner, false, 120, 240, 300)]
    public void A_skill_has_the_bonus_of_whoever_casts_it(UnitTypes caster, bool isSkill, int plain, int boss, int critical)
    {
        Begin(companions: 40001);
        Combat unit = caster switch
        {
            UnitTypes.Hero => Hero,
            UnitTypes.Partner => GameRules.Partners[0],
            _ => UnitManager.CreateSummon("", Vector2.Zero),
        };
        EnemyEntity enemy = AddEnemy(1);
        // Hero and caster get the same values, so the result does not hang on which of them a
        // common rate is read from. If the hero is the caster he is merely set twice.
        foreach (Combat it in new[] { Hero, unit })
            foreach ((int id, long value) in new[]
            {
                (AttrId.Attack, 100L), (AttrId.CritRate, 0), (AttrId.CritDmgPercent, 25000), (AttrId.BossDmgPercent, 20000),
                (AttrId.BaseDmgPercent, 15000), (AttrId.SkillDmgPercent, 30000), (AttrId.PartnerDmgPercent, 12000),
            })
                Set(it, id, value);
        // A companion's own share of that would count twice.
        if (unit is PartnerEntity) Set(unit, AttrId.PartnerDmgPercent, 50000);

        // The hero and a summon make 100 × 3 with the skill bonus, and the base damage of 1.5
        // stays out. A companion makes 100 × 1.2 with either kind of strike, without the skill
        // bonus. A boss doubles that, a critical hit multiplies it by 2.5.
        Assert.Equal(plain, Strike());
        enemy.IsBoss = true;
        Assert.Equal(boss, Strike());
        // Taken back so that the critical hit is measured alone; against a boss 750 would become
        // 1500.
        enemy.IsBoss = false;
        Set(Hero, AttrId.CritRate, 20000);
        Set(unit, AttrId.CritRate, 20000);
        Assert.Equal(critical, Strike());

        BigInteger Strike() => isSkill
            ? GameRules.SkillBattleMath(unit, enemy, 100, out _, out _)
            : GameRules.AttackBattleMath(unit, enemy, out _, out _);
    }

    [Fact]
    public void Companions_share_the_heros_luck_and_his_grudge_against_bosses()
    {
        Begin(companions: 40001);
        int[] shared = [AttrId.CritRate, AttrId.CritDmgPercent, AttrId.BossDmgPercent];
        // A different value for each id, so attributes that got mixed up would show.
        foreach (int id in shared) Set(Hero, id, 12000 + id);
        GameRules.CalculateAllPartnerAttr();
        PartnerEntity partner = GameRules.Partners[0];
        // An attribute is kept either as integer or as big number. Adding both readings spares the
        // test from knowing which, as the other must contribute 0.
        Assert.All(shared, id => Assert.Equal(12000 + id, partner.GetIntAttrValue(id, true) + partner.GetBigAttrValue(id, true)));
    }

    [Fact]
    public void What_weakens_enemies_is_in_those_who_come()
    {
        Begin();
        // Measured before the bonuses exist, as the pace to compare with. Only the enemy added
        // afterwards is expected to be weaker: attack 100 less 25% is 75, and the pace is halved.
        int pace = (int)AddEnemy(5).GetIntAttrValue(AttrId.MoveSpeed, true);
        GameRules.player!.SetStarTreasuresSystemEquipdAttr(AttrId.EnemyAtkPercent, 2500, PartnerType.None);
        GameRules.player.SetSuppliesSystemEquipdAttr(AttrId.EnemyMoveSpPercent, 5000, PartnerType.None);
        EnemyEntity enemy = AddEnemy(5, attack: 100);
        Assert.Equal((75, pace / 2), ((int)enemy.GetBigAttrValue(AttrId.Attack, true), (int)enemy.GetIntAttrValue(AttrId.MoveSpeed, true)));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1.25f)]  // faster fights heal no faster
    public void The_hero_gets_a_tenth_of_his_regeneration_back_each_second(float speed)
    {
        Begin();
        // The number in the case serves only as a switch here.
        if (speed > 1) MainStageMgr.Ins.DoubleSpeed(true);
        Set(Hero, AttrId.RestoreHp, 70);
        Hero.SetHealth(100);
        // 70 gives 7 health a second, and five full seconds make 100 + 35. The extra half second
        // keeps the end clear of a tick. Healing on the faster clock would reach 6.875 seconds and
        // 142.
        Play(5.5f);
        Assert.Equal(135, Hero.GetHealth());
    }

    [Fact]
    public void Hits_on_the_hero_and_pairs_that_never_fight()
    {
        Begin();
        EnemyEntity enemy = AddEnemy(1, attack: 50);
        Set(Hero, AttrId.DodgeRate, 10000);
        // A dodged hit, be it blow or skill, still does 1 damage and not 0, so a miss has to be
        // read from isMiss.
        Assert.Equal((1, true), ((int)GameRules.AttackBattleMath(enemy, Hero, out bool isMiss, out _), isMiss));
        Assert.Equal((1, true), ((int)GameRules.SkillBattleMath(enemy, Hero, 50, out isMiss, out _), isMiss));
        Set(Hero, AttrId.DodgeRate, 0);
        Assert.Equal((50, false), ((int)GameRules.SkillBattleMath(enemy, Hero, 50, out isMiss, out _), isMiss));

        // Among enemies a blow counts as a miss with 0 damage, whereas a skill hands back the
        // given 77 unchanged and is no miss.
        Assert.Equal(0, GameRules.AttackBattleMath(enemy, enemy, out isMiss, out _));
        Assert.True(isMiss);
        Assert.Equal(77, GameRules.SkillBattleMath(enemy, enemy, 77, out isMiss, out _));
        Assert.False(isMiss);
    }

    [Fact]
    public void A_new_hero_is_worth_what_he_has_bought()
    {
        Begin(attributes: new() { Attack = 1000, Hp = 500, RestoreHp = 15, AtkSpeed = 15000, CritDmgPercent = 15000 });
        Assert.Equal((1000, 500, 15, 15000), ((int)Big(1), (int)Big(2), (int)Big(3), (int)Big(14)));
        // Walking is doubled.
        Assert.Equal((15000, 30000, 20000, 10000), (Int(5), Int(15), Int(16), Int(26)));
        // Regeneration is kept in tenths, so 15 is shown as 1.5. Attack speed 15000 appears as a
        // plain factor, critical damage as a percentage, and 1000 attack in the short form with a
        // letter.
        Assert.Equal(("1A", "1.5", "1.5", "150.00%"), (Text(1), Text(3), Text(5), Text(14)));
    }

    [Fact]
    public void Attack_and_health_cut_off_once_and_regeneration_after_every_factor()
    {
        Begin(attributes: new() { Attack = 1, Hp = 1, RestoreHp = 15 });
        PlayerEntity player = GameRules.player!;
        player.AddSuppliesSystemEquipdAttr(AttrId.AtkPercent, 5000, PartnerType.None);
        player.AddStarTreasuresSystemEquipdAttr(AttrId.AtkPercent, 5000, PartnerType.None);
        // Cutting off after each of the two bonuses would leave 1 (1.5 becomes 1, twice); cutting
        // once at the end gives 2.
        Assert.Equal(2, Big(1));

        player.AddSuppliesSystemEquipdAttr(AttrId.HpPercent, 500, PartnerType.None);
        player.AddStarTreasuresSystemEquipdAttr(AttrId.HpPercent, 500, PartnerType.None);
        // Here the cut comes after each factor: 15 × 1.05 = 15.75 becomes 15, and the second bonus
        // ends at 15 again. One cut at the end would give 16.
        Assert.Equal(15, Big(3));
    }

    [Fact]
    public void Worn_items_serve_the_hero_or_companions_of_a_kind()
    {
        Begin();
        PlayerEntity player = GameRules.player!;
        player.AddSuppliesSystemEquipdAttr(10, 500, PartnerType.None);
        player.AddSuppliesSystemEquipdAttr(10, 300, PartnerType.Dog);
        player.AddSuppliesSystemEquipdAttr(10, 200, PartnerType.Dog | PartnerType.Fly);
        player.AddSuppliesSystemEquipdAttr(1, 700, PartnerType.Dog);
        // Dog has 300 + 200, Fly only the 200 it shares. The hero's 500 under None is not added to
        // any kind, and the 700 belongs to another attribute.
        Assert.Equal((500, 500, 200, 0), (Of(PartnerType.None), Of(PartnerType.Dog), Of(PartnerType.Fly), Of(PartnerType.Machine)));

        player.SubtractSuppliesSystemEquipdAttr(10, 300, PartnerType.Dog);
        Assert.Equal(200, Of(PartnerType.Dog));

        player.SetSuppliesSystemEquipdAttr(10, 40, PartnerType.None);
        player.SetStarTreasuresSystemEquipdAttr(10, 2, PartnerType.None);
        // Setting replaces the earlier 500 where adding would keep it, and the sum runs over both
        // systems: 40 + 2.
        Assert.Equal(42, player.GetAllSystemAttr(10));

        long Of(PartnerType type) => player.GetSuppliesSystemEquipdAttr(10, type);
    }

    [Fact]
    public void A_bonus_outlives_a_new_computation_and_reaches_companions_at_once()
    {
        Begin(companions: 40001);
        long speed = GameRules.Partners[0].GetIntAttrValue(AttrId.AtkSpeed, true);
        AttributeBase haste = Hero.attrComp.GetAttributeById(AttrId.PartnerAtkSpPercent)!;
        // Goes from 10000 to 20000, which doubles the companion's speed. Nothing is recalculated
        // by hand before the reading, so the change has to reach companions by itself.
        haste.AddBonusValue(10000);
        Assert.Equal(2 * speed, GameRules.Partners[0].GetIntAttrValue(AttrId.AtkSpeed, true));
        // Computes the attributes anew from their sources; the bonus must be kept, or the next
        // line would find 10000.
        Hero.attrComp.CalculateAllAttribute();
        Assert.Equal(20000, haste.GetIntValue(true));
        haste.SubtractBonusVaule(10000);
        Assert.Equal(speed, GameRules.Partners[0].GetIntAttrValue(AttrId.AtkSpeed, true));
    }

    [Theory]
    [InlineData(40000, 4)]
    [InlineData(50000, 4.51f)]
    [InlineData(1000000, 2.49f)]
    public void Attack_speed_is_softened_above_four(int attribute, float speed)
    {
        Begin();
        Set(Hero, AttrId.AtkSpeed, attribute);
        Assert.Equal(speed, Hero.GetAtkSpeed(), 0.01f);
    }

    private static BigInteger Big(int id) => Hero.GetBigAttrValue(id, true);
    private static long Int(int id) => Hero.GetIntAttrValue(id, true);
    private static string Text(int id) => GameRules.GetPlayerAttrForDisplay(id);
}
