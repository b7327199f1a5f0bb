/*
 * Follows attributes from the systems that grant them to the hero and on to the text that the
 * player reads. Each source is given one attribute at a time, and the test notes which of the
 * hero's values move, so a missing feed fails as surely as an unwanted one. The other tests hold
 * the hero's set of attributes against the tables and check the display format.
 */
namespace Kestrune.Tests.Client.Battle;

public class AttributeTests : BattleTest
{
    /// <summary>
    /// Percentages need something to multiply: on a value of zero a working feed would look like a
    /// missing one.
    /// </summary>
    private static readonly AttrSet _trained = new()
    {
        Attack = 1000, Hp = 1000, RestoreHp = 1000, AtkSpeed = 10000, CritRate = 1000, CritDmgPercent = 15000,
        DoubleHitRate = 1000, TripleHitRate = 1000,
    };

    /// <summary>
    /// The second argument of Range is a count, so the ids run from 1 to End - 1.
    /// </summary>
    private static IEnumerable<int> Ids => Enumerable.Range(1, AttrId.End - 1);

    /// <param name="feeds">Each attribute of the source that counts, and which of the hero's it changes.</param>
    [Theory]
    [InlineData("heroes", "10>1 11>2,3 14>14 16>15,16 20>20 22>22")]
    [InlineData("equipment", "10>1 11>2,3")]
    [InlineData("skills", "10>1")]
    [InlineData("companions", "10>1")]
    [InlineData("supplies", "5>5 10>1 11>2,3 18>18")]
    [InlineData("worn supplies", "5>5 10>1 11>2,3 18>18 19>19 30>30")]
    [InlineData("talents", "10>1 11>2,3 12>5 13>6,13 16>15,16 17>17 19>19 22>22 27>27 28>28 32>32 35>35")]
    [InlineData("promotion", "10>1 11>2,3 12>5 20>20 22>22 32>32 35>35")]
    [InlineData("traits", "5>5 7>7 10>1 11>2,3 14>14 18>18 20>20 22>22 34>8,9,34")]
    [InlineData("synergy", "5>5 10>1 11>2,3 14>14 17>17 35>35")]
    [InlineData("research", "10>1 11>2,3 23>23 24>24 25>25 36>36")]
    [InlineData("collection", "1>1 2>2,3 5>5 10>1 11>2,3 14>14 19>19 21>21")]
    [InlineData("treasures", "5>5 10>1 11>2,3 14>14")]
    [InlineData("worn treasures", "5>5 10>1 11>2,3 14>14 18>18 20>20 27>27 29>29")]
    [InlineData("blessings", "10>1 22>22 26>26")]
    [InlineData("adverts", "10>1 11>2,3")]
    [InlineData("chest", "26>26")]
    public void A_source_feeds_these_attributes_and_no_others(string source, string feeds)
    {
        Begin(attributes: _trained);
        var before = Ids.ToDictionary(id => id, id => GameRules.GetPlayerAttr(id, true));

        // Grants one attribute, lists the ids that differ from the values before, and sets the
        // grant to zero again so that the next id starts from the same state. "11>2,3" means that
        // a grant of attribute 11 moved attributes 2 and 3; a grant that moves nothing gives an
        // empty text, which is left out.
        string ChangedBy(int granted)
        {
            Grant(source, granted, 2500);
            Hero.attrComp.CalculateAllAttribute();
            string changed = string.Join(',', Ids.Where(id => GameRules.GetPlayerAttr(id, true) != before[id]));
            Grant(source, granted, 0);
            return changed.Length > 0 ? $"{granted}>{changed}" : "";
        }

        Assert.Equal(feeds, string.Join(' ', Ids.Select(ChangedBy).Where(text => text.Length > 0)));
    }

    [Fact]
    public void A_unit_carries_each_attribute_once_and_in_the_form_that_the_tables_say()
    {
        Begin();
        foreach (int id in Ids)
        {
            AttributeBase? attribute = Hero.attrComp.GetAttributeById(id);
            // One comparison for three rules: the attribute knows its own id, it is missing
            // exactly when it is none of a unit's, and it is a BigAttribute exactly when the id
            // says so. A missing one therefore must not count as big.
            Assert.Equal((id, AttrId.IsOfUnits(id), AttrId.IsBig(id)), (id, attribute != null, attribute is BigAttribute));
            if (attribute != null) Assert.Equal(AttrId.IsBig(id), AttributeDescConfigTable.Ins.Find(id)!.BigValue == 1);
        }
    }

    [Theory]
    [InlineData(AttrId.Attack, 1234, "1.23A")]
    [InlineData(AttrId.RestoreHp, 105, "10.5")]
    [InlineData(AttrId.AtkSpeed, 15099, "1.5")]
    [InlineData(AttrId.AtkRange, 25000, "2.50")]
    [InlineData(AttrId.CritRate, 1250, "12.5%")]
    [InlineData(AttrId.DoubleHitRate, 15000, "100%")]
    [InlineData(AttrId.CritDmgPercent, 99999, "999.99%")]
    [InlineData(AttrId.CritDmgPercent, 150000, "1.5A%")]
    [InlineData(AttrId.BaseDmgPercent, 150000, "1.5A%")]
    [InlineData(AttrId.BossDmgPercent, 150000, "1500.00%")]
    [InlineData(AttrId.HoeMaxAdd, 40, "40")]
    public void What_the_player_reads(int attribute, long value, string text)
    {
        Begin();
        // Rates are in ten-thousandths, so 1250 reads as 12.5%. Of two attributes at 150000 one is
        // shortened to 1.5A% and the other written out as 1500.00%, so the format depends on the
        // attribute as well as on the size.
        Set(Hero, attribute, value);
        Assert.Equal(text, GameRules.GetPlayerAttrForDisplay(attribute));
    }

    /// <summary>
    /// Replaces the value and does not add to it, so a grant of 0 takes back an earlier one. What
    /// is worn goes through the player's setters, all else straight into the map of its system.
    /// </summary>
    private static void Grant(string source, int id, long value)
    {
        if (source == "worn supplies") GameRules.player!.SetSuppliesSystemEquipdAttr(id, value, PartnerType.None);
        else if (source == "worn treasures") GameRules.player!.SetStarTreasuresSystemEquipdAttr(id, value, PartnerType.None);
        else MapOf(source)[id] = value;
    }

    /// <summary>
    /// The chest has no case of its own: it takes the last one, as would any name that is not
    /// listed.
    /// </summary>
    private static DictionaryEx<int, long> MapOf(string source) => source switch
    {
        "heroes" => HeroMgr.Ins.Attrs,
        "equipment" => EquipMgr.Ins.Attrs,
        "skills" => SkillMgr.Ins.Attrs,
        "companions" => CompanionMgr.Ins.Attrs,
        "supplies" => SuppliesMgr.Ins.Attrs,
        "talents" => TalentMgr.Ins.CommonAttrs,
        "promotion" => TalentMgr.Ins.PromotAttrs,
        "traits" => TraitsMgr.Ins.TraitAttrs,
        "synergy" => TraitsMgr.Ins.SynergyAttrs,
        "research" => ResearchMgr.Ins.Attrs,
        "collection" => CollectionMgr.Ins.Attrs,
        "treasures" => TreasureMgr.Ins.Attrs,
        "blessings" => BenedictionMgr.Ins.Attrs,
        "adverts" => AdMgr.Ins.Attrs,
        _ => FlyingChestMgr.Ins.Attrs,
    };
}
