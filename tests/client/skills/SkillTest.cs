/*
 * Sets up a battle in which neither the hero nor the dummies act by themselves, and records what
 * skills do to the enemies. BeginQuietly comes first, since it creates the hero and installs the
 * Witness that fills Hits and Deaths. Skills are written as XML from small pieces: operations and
 * buffs go into Define, which parses them under an id, and modifiers go into nodes within a buff.
 * Cast then wears the skill if necessary and deploys it, and Play of the base class moves time on.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using Kestrune.Skill.SkillSystem;
using Kestrune.Tests.Client.Battle;
using Kestrune.Tests.Server;

namespace Kestrune.Tests.Client.Skills;

/// <summary>A fight in which only skills strike, and the pieces from which a test writes its documents.</summary>
public abstract class SkillTest : BattleTest
{
    /// <summary>
    /// Rates count in ten-thousandths, so with an attack of 10000 a rate and its damage are the
    /// same number: 20000 deals 20000.
    /// </summary>
    protected const int Attack = 10000, Health = 100000, TestSkill = 990001, OtherSkill = 990002, Buff = 99000101;
    protected const string Shot = "Effect/Prefab/skill/FX_Skill_70006_pea";
    protected const string Figure = "Character/Prefab/Pet_Skill_Prefab/FX_Skill_70009_attack";

    /// <summary>
    /// xUnit creates the class anew for each case, so the lists start out empty.
    /// </summary>
    private readonly Witness _witness = new();

    /// <summary>For lists of cases, which are made before a test loads the client's tables. From here a new skill gets into them.</summary>
    protected static ConfigTables Built => BarePlayer.Tables;

    /// <summary>Those of the skills whose description, with its places still open, matches.</summary>
    protected static TheoryData<int> Saying(string words, IEnumerable<int> skills) =>
        [.. skills.Where(id => Regex.IsMatch(Built.Get<SkillDetailConfigTable>().GetConfigItemById(id)!.CN_Description, words))];

    /// <summary>Every wound of an enemy so far.</summary>
    protected List<(Combat Attacker, Combat Victim, long Damage)> Hits => _witness.Hits;

    protected List<Combat> Deaths => _witness.Deaths;

    /// <summary>
    /// Walks the slots below Top; OfType passes over empty ones as well as units of other types.
    /// </summary>
    protected static List<SummonsEntity> Summons =>
        [.. Enumerable.Range(0, UnitManager.Top).Select(UnitManager.GetUnit).OfType<SummonsEntity>()];

    protected static long Bonus(int attribute, Combat? unit = null) =>
        (unit ?? Hero).attrComp.GetAttributeById(attribute)!.GetBonusValue();

    protected void BeginQuietly(params int[] companions)
    {
        // Companions keep their AI. A test that plays on and counts hits has to remove it, or
        // their own strikes are counted too.
        Begin(_witness, new AttrSet { Attack = Attack, Hp = Health, AtkSpeed = 10000, CritDmgPercent = 15000 }, companions);
        Hero.aiComp = null;
        Hero.ResetHealth();
    }

    /// <summary>An enemy who stays where he is put.</summary>
    protected static EnemyEntity AddDummy(float x, float y = 0, long hp = 1_000_000_000_000)
    {
        EnemyEntity dummy = AddEnemy(x, hp);
        dummy.aiComp = null;
        // AddEnemy is given x alone, so y is set here. The huge default health keeps a dummy alive
        // as a target through repeated hits.
        dummy.moveComp!.ResetPosition(new Vector2(x, y));
        return dummy;
    }

    /// <summary>
    /// Puts a skill on without deploying it and returns the entity, so that a test can set its
    /// arguments before Cast.
    /// </summary>
    protected static SkillEntity Wear(int id, int level = 1)
    {
        Hero.skillComp!.AddSkill(id, level);
        return Hero.skillComp.GetEquipSkillById(id)!;
    }

    protected static SkillEntity Cast(int id, int level = 1)
    {
        // The level matters only for a skill that is not worn yet; a worn one is deployed as it
        // is, with its level and arguments.
        SkillEntity skill = Hero.skillComp!.GetEquipSkillById(id) ?? Wear(id, level);
        Hero.skillComp.ForceDeploySkill(skill);
        return skill;
    }

    /// <summary>
    /// A second call in the same test parses a new document under the same id but deploys the
    /// entity that is already worn.
    /// </summary>
    protected static SkillEntity Cast(string operations, string buffs = "")
    {
        Define(TestSkill, operations, buffs);
        return Cast(TestSkill);
    }

    /// <summary>Gives the hero a buff of these nodes.</summary>
    protected static SkillEntity Bless(string nodes, int duration = ModifierConfigData.Forever, string moreBuffs = "") =>
        Cast(AddBuff(Buff), BuffOf(Buff, nodes, duration) + moreBuffs);

    protected static void TakeOff(int id = TestSkill) => EventDispatcher.TriggerEvent(EventID.SKILL_DISBOARD, id);

    // ---- Documents

    protected static void Define(int id, string operations, string buffs = "", string more = "") =>
        SkillLogicConfig.Ins.Parse("test", $"""
        <SkillConfigData xmlns:xsi="http://www.w3.org/2001/XMLSchema-instance">
          <Id>{id}</Id>{more}<OperationList>{operations}</OperationList><ModifierConfig>{buffs}</ModifierConfig>
        </SkillConfigData>
        """);

    /// <summary>
    /// The kind is written without its ending: Op("Damage", …) becomes the type DamageOperation.
    /// </summary>
    protected static string Op(string kind, string members) => $"<BaseOperation xsi:type='{kind}Operation'>{members}</BaseOperation>";
    protected static string Mod(string kind, string members) => $"<BaseModifier xsi:type='{kind}Modifier'>{members}</BaseModifier>";
    /// <summary>
    /// Wraps the number twice, so Fixed("Value", 5) gives a Value element within a Value element.
    /// </summary>
    protected static string Fixed(string name, int value) => $"<{name}><Value>{value}</Value></{name}>";
    protected static string AddBuff(int id) => Op("AddModifier", $"<ModifierId>{id}</ModifierId>");

    /// <summary>
    /// The selection compares with the square of the radius, so 9 reaches as far as 81.
    /// </summary>
    protected static string Damage(int rate = 10000, string source = "CasterAtk") =>
        Op("Damage", $"<DmgSource>{source}</DmgSource><Target><Radius>9</Radius></Target>{Fixed("Value", rate)}");

    protected static string BuffOf(int id, string nodes, int duration = ModifierConfigData.Forever) =>
        $"<ModifierConfigData><ID>{id}</ID>{Fixed("Duration", duration)}<ModifierList>{nodes}</ModifierList></ModifierConfigData>";

    /// <summary>
    /// The condition is named without its prefix: AnyEvent becomes Condition_AnyEvent.
    /// </summary>
    protected static string When(string condition, string members, string modifiers, int delay = 0) => $"""
        <ModifierNode>
          <InForceCondition xsi:type='Condition_{condition}'>{members}</InForceCondition>{Fixed("NodeCd", delay)}
          <ModifierNodeList>{modifiers}</ModifierNodeList>
        </ModifierNode>
        """;

    protected static string On(string events, string modifiers, int delay = 0) =>
        When("AnyEvent", $"<CareEvent>{events}</CareEvent>", modifiers, delay);
    /// <summary>
    /// Uses the adding of the buff itself as the event, so the modifiers start with it.
    /// </summary>
    protected static string Always(string modifiers) => On("OnModifierAdding", modifiers);

    protected static string Raise(int attribute, int by, string system = "EntitySystem") =>
        Mod("Attribute", $"<ApplySystem>{system}</ApplySystem><Attribute>{attribute}</Attribute>{Fixed("Value", by)}");

    /// <summary>What tests switch on to see whether something is on.</summary>
    protected static string Lamp => Raise(AttrId.DodgeRate, 7);
    /// <summary>
    /// Tells something only while nothing else in the test grants the unit a bonus to DodgeRate.
    /// </summary>
    protected static bool IsLit => Bonus(AttrId.DodgeRate) != 0;

    private sealed class Witness : GameModeBase
    {
        public List<(Combat, Combat, long)> Hits { get; } = [];
        public List<Combat> Deaths { get; } = [];

        /// <summary>
        /// Not filtered like the wounds: the hero's death is listed here too.
        /// </summary>
        public override void OnUnitDead(Combat attacker, Combat victim) => Deaths.Add(victim);

        public override void OnUnitTakeDamage(Combat attacker, Combat victim, BigInteger damage, bool isCrit)
        {
            // Wounds of the hero and his side are left out. The cast throws if a damage does not
            // fit into a long, so a huge value cannot pass as a small one.
            if (victim is EnemyEntity) Hits.Add((attacker, victim, (long)damage));
        }
    }
}
