/*
 * Proves that levels which a player can buy or earn change something that can be measured. A test
 * enters a sample game, holds its fight and places a dummy enemy; then it measures an outcome,
 * raises one attribute, and measures again. Outcome picks the measurement that suits the attribute
 * and arranges each one so that more is better, which lets all callers compare in the same way. It
 * works on the hero, the partners and the dummy that the whole test shares, so changes are either
 * taken back or built upon by the next step. Two tests compare rows of the tables alone.
 */
using System.Numerics;
using Kestrune.Skill.SkillSystem;
using Kestrune.Tests.Server;

namespace Kestrune.Tests.Client;

/// <summary>
/// The tables against the formulas: each level that a player can reach must change the fight or the reward that it names. That an
/// attribute grows proves little: it may be capped, cut off, or multiplied by nothing.
/// </summary>
public sealed class SoldStepsTests : GameTest
{
    /// <summary>
    /// The first is simulated time, which Dealt cuts into fixed steps; the second is the amount
    /// that the bonus on hero experience multiplies.
    /// </summary>
    private const int FightSeconds = 600, ExpOfAStone = 100;

    private static readonly string[] Bought =
        ["attack", "hp", "restoreHp", "atkSpeed", "critRate", "critDmgPercent", "doubleHitRate", "tripleHitRate"];

    /// <summary>
    /// The target of the measured blows, and the attacker in Taken. Enter must have run before
    /// anything measures, and the raid test also turns it into a boss and back.
    /// </summary>
    private EnemyEntity _dummy = null!;

    private static AttributeLevelConfigTable BoughtLevels => BarePlayer.Tables.Get<AttributeLevelConfigTable>();
    private static PlayerEntity Player => GameRules.player!;

    /// <summary>
    /// The fight is held before the dummy is placed, so that the blows which count are those that
    /// the measuring methods drive themselves.
    /// </summary>
    private void Enter(Sample sample)
    {
        EnterGame(sample);
        HoldFight();
        _dummy = UnitManager.CreateEnemy(MainStageMgr.firstStageId * 10 + 1, 0);
    }

    // ---- What coins buy

    [Fact]
    public void The_first_levels_of_each_attribute_are_felt()
    {
        Enter(Sample.New);
        // Level 1 to 5 are each compared with the next one, and the message names the level that
        // was reached: "hp 3" means that the step from 2 to 3 changed nothing.
        Assert.Empty(from key in Bought from level in Enumerable.Range(1, 5) where !IsFelt(key, level) select $"{key} {level + 1}");
    }

    [Fact]
    public void The_last_level_of_each_attribute_is_felt_and_a_second_has_as_many_blows_as_it_says()
    {
        Enter(Sample.Top);
        // IsFelt compares a level with the one above it, so it starts one below the highest: with
        // 200 levels it compares 199 with 200.
        Assert.All(Bought, key => Assert.True(IsFelt(key, BoughtLevels.GetStep(key, 1)!.Value.MaxLevel - 1), key));

        // With all talents, and nothing worn that adds to it.
        long worn = Player.GetSuppliesSystemEquipdAttr(AttrId.AtkSpeed, PartnerType.None)
            + Player.GetStarTreasuresSystemEquipdAttr(AttrId.AtkSpeed, PartnerType.None);
        // What is left must come through uncapped: an attribute of 15000 has to give 1.5 blows a
        // second.
        Hero.attrComp.GetAttributeById(AttrId.AtkSpeed)!.SubtractBonusVaule(worn);
        Assert.Equal(PerTenThousand.Real(Hero.GetIntAttrValue(AttrId.AtkSpeed, true)), Hero.GetAtkSpeed());
    }

    /// <summary>
    /// Writes the levels into the player's attributes and leaves them there, so a key that is tried
    /// later is measured on top of the earlier ones.
    /// </summary>
    private bool IsFelt(string key, int level)
    {
        // Where another attribute has to reach a level before this one opens, that level is set
        // first. A null does not match the pattern and changes nothing.
        if (InitConfigTable.Ins.GetAttrUnlock(key) is var (gate, opensAt)) Set(gate, opensAt);
        // Who can pay for this has bought all the attack that costs less.
        if (key != "attack") Set("attack", 1 + Enumerable.Range(1, BoughtLevels.Rows.Count - 1).Count(other => Price("attack", other) < Price(key, level)));
        Set(key, level);
        BigInteger before = Outcome(AttributeDescConfigTable.Ins.GetAttrIdByKeyName(key));
        Set(key, level + 1);
        // An equal outcome, such as a capped attribute gives, counts as not felt.
        return Outcome(AttributeDescConfigTable.Ins.GetAttrIdByKeyName(key)) > before;

        // The cost of the step from this level to the next, held in the table as text because it
        // can outgrow the number types of fixed size.
        static BigInteger Price(string key, int level) => BigInteger.Parse(BoughtLevels.GetStep(key, level)!.Value.NextCost);

        // Puts the level's total in place of the old value without any purchase. The units learn
        // of it only when Outcome recalculates them.
        static void Set(string key, int level) =>
            PlayerMgr.Ins.Attrs[AttributeDescConfigTable.Ins.GetAttrIdByKeyName(key)] = BoughtLevels.GetStep(key, level)!.Value.Value;
    }

    // ---- What all else grants

    [Theory]
    [InlineData(Sample.Week)]
    [InlineData(Sample.Top)]
    public void The_first_and_the_last_level_of_every_other_ladder_is_felt(Sample sample)
    {
        Enter(sample);
        // A ladder holds totals, so neighbours are subtracted to get the steps: 100, 250, 450
        // becomes 100, 150, 200. The top sample tries the last step, 200, and the other one the
        // first, 100.
        Assert.Empty(
            from ladder in Ladders()
            let steps = ladder.Values.Prepend(0).Zip(ladder.Values, (before, after) => after - before).ToList()
            let step = sample == Sample.Top ? steps.Count : 1
            where !Adds(ladder, steps[step - 1])
            select $"{ladder.Name}, level {step}");
    }

    /// <summary>
    /// Adds the step to whatever the sample already owns and takes it off again, so that one ladder
    /// does not help or hide the next.
    /// </summary>
    private bool Adds(Ladder ladder, long gain)
    {
        BigInteger before = Outcome(ladder.Attribute);
        ladder.Source[ladder.Attribute] += gain;
        BigInteger after = Outcome(ladder.Attribute);
        ladder.Source[ladder.Attribute] -= gain;
        return after > before;
    }

    /// <summary>What one system grants of one attribute, level by level.</summary>
    private sealed record Ladder(string Name, DictionaryEx<int, long> Source, int Attribute, List<long> Values);

    /// <summary>
    /// Of serves tables whose column belongs to one fixed attribute, Named those whose rows name
    /// their own. The function that picks a key decides which rows form one ladder, and a constant
    /// key makes a single ladder of the whole table. Values keep the order of the rows, so a table
    /// must list its levels from low to high.
    /// </summary>
    private static IEnumerable<Ladder> Ladders() =>
    [
        .. Of(WeaponOwnedConfigTable.Ins.Rows, EquipMgr.Ins.Attrs, AttrId.AtkPercent, row => row.GetBonus()),
        .. Of(ArmorOwnedConfigTable.Ins.Rows, EquipMgr.Ins.Attrs, AttrId.HpPercent, row => row.GetBonus()),
        .. Of(CompanionOwnedConfigTable.Ins.Rows, CompanionMgr.Ins.Attrs, AttrId.AtkPercent, row => row.GetBonus()),
        .. Of(SkillOwnedConfigTable.Ins.Rows, SkillMgr.Ins.Attrs, AttrId.AtkPercent, row => row.GetBonus()),
        .. Of(WeaponEquippedConfigTable.Ins.Rows, EquipMgr.Ins.Attrs, AttrId.AtkPercent, row => row.atkPercent),
        .. Of(ArmorEquippedConfigTable.Ins.Rows, EquipMgr.Ins.Attrs, AttrId.HpPercent, row => row.hpPercent),
        .. Of(StarTreasuresLevelConfigTable.Ins.Rows, TreasureMgr.Ins.Attrs, AttrId.AtkPercent, row => row.atkPercent),
        .. Of(SuppliesOwnedConfigTable.Ins.Rows, SuppliesMgr.Ins.Attrs, AttrId.HpPercent, row => row.hpPercent),
        // Everybody begins with the first rank.
        .. Of(AdVipConfigTable.Ins.Rows.Skip(1), AdMgr.Ins.Attrs, AttrId.AtkPercent, row => row.atkPercent, _ => 1),
        .. Named(HeroOwnedConfigTable.Ins.Rows, HeroMgr.Ins.Attrs, row => row.TypeId, row => (row.attr, row.AttrVal)),
        .. Named(CommonTalentConfigTable.Ins.Rows, TalentMgr.Ins.CommonAttrs, row => row.NodeId, row => (row.AttributeId, row.Value)),
        .. Named(PromotionTalentConfigTable.Ins.Rows, TalentMgr.Ins.PromotAttrs, row => row.NodeID, row => (row.AttributeId, row.Value)),
        .. Named(TraitsConfigTable.Ins.Rows, TraitsMgr.Ins.TraitAttrs, row => row.AttributeGroup, row => (row.AttributeId, row.Value)),
        .. Named(ResearchConfigTable.Ins.Rows, ResearchMgr.Ins.Attrs, row => row.NodeId, row => (row.AttributeId, row.Value)),
        .. Named(CollectionLevelConfigTable.Ins.Rows, CollectionMgr.Ins.Attrs, IdOf, row => (row.AttributeId, row.Value)),
        .. Named(BlessingLevelConfigTable.Ins.Rows, BenedictionMgr.Ins.Attrs, row => row.TypeId / 100, row => (row.AttributeId, row.Value)),
    ];

    /// <summary>
    /// Gives each row the same attribute and, unless told otherwise, makes one ladder for each id.
    /// </summary>
    private static IEnumerable<Ladder> Of<TRow>(
        IEnumerable<TRow> rows, DictionaryEx<int, long> source, int attribute, Func<TRow, long> value, Func<TRow, int>? ladderOf = null)
        where TRow : IConfig => Named(rows, source, ladderOf ?? (row => IdOf(row)), row => (attribute, value(row)));

    /// <summary>Rows without an attribute teach a skill.</summary>
    private static IEnumerable<Ladder> Named<TRow>(
        IEnumerable<TRow> rows, DictionaryEx<int, long> source, Func<TRow, int> ladderOf, Func<TRow, (int Attribute, long Value)> grant)
        where TRow : IConfig =>
        from ladder in rows.Where(row => grant(row).Attribute != 0).GroupBy(ladderOf)
        select new Ladder($"{typeof(TRow).Name} {ladder.Key}", source, grant(ladder.First()).Attribute, [.. ladder.Select(row => grant(row).Value)]);

    /// <summary>
    /// The key carries id and level together; without the level, all levels of one thing fall into
    /// the same group.
    /// </summary>
    private static int IdOf(IConfig row) => LevelKey.IdOf(row.GetKey());

    [Fact]
    public void A_merged_companion_strikes_harder_and_deals_more()
    {
        // Grouped by level, so that companions are compared at the same level, each with its
        // neighbour in the table: rows a, b, c give the pairs a-b and b-c.
        ILookup<int, CompanionEquippedConfig> levels = CompanionEquippedConfigTable.Ins.Rows.ToLookup(row => LevelKey.LevelOf(row.TypeId));
        Assert.All(levels.SelectMany(level => level.Zip(level.Skip(1))), merge =>
            Assert.True(merge.Second.AtkFactor > merge.First.AtkFactor && Second(merge.Second) > Second(merge.First), $"{merge.Second.TypeId}"));

        // Strength of a blow times speed, enough to compare two rows. The cast stands before the
        // product so that it is computed as a long.
        static long Second(CompanionEquippedConfig row) => (long)row.AtkFactor * row.atkSpeed;
    }

    /// <summary>Beside a card that adds a fifth to all damage. A player takes each grade of raid with the strength of its time.</summary>
    [Theory]
    [InlineData(Sample.Week, 1)]
    [InlineData(Sample.Week, 2)]
    [InlineData(Sample.Top, 4)]
    public void Each_raid_card_for_the_hero_is_worth_a_tenth(Sample sample, int grade)
    {
        Enter(sample);
        // Cards are numbered by the thousand from grade 1 on: grade 2 takes those from 1000 to
        // 1999.
        Assert.All(HeroRaidEventConfigTable.Ins.Rows.Where(row => row.TypeId / 1000 == grade - 1 && row.EventType == Raid.ForHero), card =>
        {
            // Damage to bosses shows only on a boss. The flag is set anew for each card, so the
            // next one meets a common enemy again.
            _dummy.IsBoss = card.AttrReward == AttrId.BossDmgPercent;
            var bonuses = new RaidBonuses(Hero);
            BigInteger before = Outcome(card.AttrReward);
            bonuses.AddBattleAttr(card.AttrReward, card.AttrRewardValue);
            BigInteger after = Outcome(card.AttrReward);
            // Comes before the assertion because Assert.All goes on to the other cards after a
            // failure, and they must not inherit this bonus.
            bonuses.RemoveAllBattleAttr();
            // The absolute value is needed for outcomes that are negated costs: a cool down of
            // -8000 must rise to -7200 or better.
            Assert.True(after - before >= BigInteger.Abs(before) / 10,
                $"{card.TypeId} turns {before} into {after}, too little beside what the team has: raise it in raid/RaidEvents.cs");
        });
    }

    [Fact]
    public void A_heros_last_level_leads_to_a_star() =>
        Assert.Equal(HeroLevelConfigTable.Ins.Rows[^1].TypeId, HeroStarConfigTable.Ins.Rows[^1].Level);

    // ---- What comes of an attribute: the more, the better

    private BigInteger Outcome(int attribute)
    {
        // Callers change only the sources, so the sums of the hero and the partners are rebuilt
        // first. The same seed before each measurement makes both draw the same luck, which leaves
        // the attribute as the only difference.
        Hero.attrComp.CalculateAllAttribute();
        GameRules.CalculateAllPartnerAttr();
        Chance.Seed(1);
        // Where less is better, as with damage taken, cool down and the wait for a pickaxe, the
        // sign is turned. For the pickaxe, a wait of 600 with a bonus of 12500 gives -480, which
        // beats -600. An attribute without a case of its own is measured by the hero's damage.
        return attribute switch
        {
            AttrId.Hp or AttrId.HpPercent => HealthAfterRest(),
            AttrId.RestoreHp => HealthBack(),
            AttrId.DodgeRate => -Taken(),
            AttrId.PartnerDmgPercent or AttrId.PartnerAtkSpPercent => Dealt(GameRules.Partners[0]),
            AttrId.SkillDmgPercent => GameRules.SkillBattleMath(Hero, _dummy, 1_000_000, out _, out _),
            AttrId.SkillCdPercent => -CoolDown(),
            AttrId.MoveSpPercent => (int)(Hero.GetMoveSpeed() * 1000),
            AttrId.BattleTime => Clock.Milliseconds,
            AttrId.CoinAddPercent or AttrId.IdleRewardPercent => Paid(IdleChestConfigTable.Ins.IdleMinute(MainStageMgr.Ins.TopStageId)),
            AttrId.OreAddPercent => Paid(PairText.First(MiningMapConfigTable.Ins.Rows[0].DefaultReward).Count),
            AttrId.HeroExpPercent => Paid(ExpOfAStone),
            AttrId.HoeAddSpPercent => -InitConfigTable.Ins.GetIntValue(ConstantId.PickaxeInterval) * PerTenThousand.One / Player.GetRewardBonus(attribute),
            AttrId.HoeMaxAdd => Player.GetRewardBonus(attribute),
            _ => Dealt(Hero),
        };

        BigInteger Paid(BigInteger amount) => amount.Times(Player.GetRewardBonus(attribute));
    }

    /// <summary>By blows alone, with their real timing, luck and number.</summary>
    private BigInteger Dealt(Combat unit)
    {
        // More health than any blows here use up, so the target stays the same through the whole
        // fight.
        _dummy.SetHealth(BigInteger.Pow(10, 90));
        var attack = new Tally(unit);
        attack.StartAttackTarget(_dummy);
        // With steps of 0.02 seconds this makes 30000 calls; the attack itself decides in which of
        // them a blow falls.
        for (int step = 0; step < FightSeconds / Time.FixedDeltaTime; step++) attack.AttackAction();
        return attack.Damage;
    }

    /// <summary>
    /// A thousand blows of 100 each, so that a dodge rate higher by one percent avoids about ten of
    /// them and shows in the sum.
    /// </summary>
    private int Taken()
    {
        const int Blows = 1000, Damage = 100;
        _dummy.attrComp.GetAttributeById(AttrId.Attack)!.SetBigValue(Damage);
        return Enumerable.Range(0, Blows).Sum(_ => (int)GameRules.AttackBattleMath(_dummy, Hero, out bool _, out bool _));
    }

    private static BigInteger HealthAfterRest()
    {
        Hero.ResetHealth();
        return Hero.GetHealth();
    }

    private static BigInteger HealthBack()
    {
        // Nearly dead at the start, since a hero in full health would have nothing to regain in
        // the five seconds.
        Hero.SetHealth(1);
        for (int step = 0; step < 5 / Time.FixedDeltaTime; step++) Hero.attrComp.Simulate();
        return Hero.GetHealth();
    }

    /// <summary>
    /// A bare skill with a cool down of 10 seconds is used once and read at once, before any time
    /// passes. Thousandths keep small gains from being cut off.
    /// </summary>
    private static int CoolDown()
    {
        var skill = new SkillEntity();
        skill.Init(new SkillConfigData { Cd = 10 }, Hero);
        skill.DeploySkill();
        return (int)(skill.CoolingTime * 1000);
    }

    /// <summary>
    /// Counts the damage instead of dealing it. The result of CheckDoubleAttack multiplies the
    /// blow, which is how the rates for double and triple hits come into the sum.
    /// </summary>
    private sealed class Tally(Combat unit) : AttackBase(unit)
    {
        public BigInteger Damage { get; private set; }

        protected override void OnAttack(Combat target) => Damage += curDamage * CheckDoubleAttack();
    }

    /// <summary>
    /// Inherits the mode to reach its time limit, here for a fight of 30 seconds; milliseconds make
    /// a gain of less than a second visible.
    /// </summary>
    private sealed class Clock : GameModeBase
    {
        public static int Milliseconds => (int)(TimeLimit(30) * 1000);
    }
}
