/*
 * Checks that attributes granted by a server answer take effect in a running fight. The table of
 * grants pairs a readable name with a message code and a filled reply, and the theory runs once
 * for each name. A run begins a fight with round numbers, sends an empty answer of the same kind,
 * notes the companion's attack and the player's power, and then sends the real answer. The hero's
 * values are compared exactly, the companion's attack and the power only for a rise.
 */
using System.Numerics;
using Google.Protobuf;

namespace Kestrune.Tests.Client.Battle;

/// <summary>What the server's answer grants is fought with from that moment on, by the companions, too.</summary>
public sealed class GrantTests : BattleTest
{
    private const int Pot = 60001, Bread = 65001, Root = 1;

    /// <summary>
    /// Percentages count in ten-thousandths: 1000 on an attack of 1000 gives 1100, and 2000 on 1000
    /// health gives 1200. Static fields are initialised in the order of the text, so these two must
    /// stay above the table that uses them, or its entries would hold null.
    /// </summary>
    private static readonly AttrSet _both = new() { AtkPercent = 1000, HpPercent = 2000 }, _attack = new() { AtkPercent = 1000 };

    private static readonly Dictionary<string, (Game Code, IMessage Reply)> _grants = new()
    {
        ["a hero's effect"] = (Game.HeroAttr, new S2CHeroAttr { AttrSet = _both }),
        ["equipment"] = (Game.EquipAttr, new S2CEquipAttr { AttrSet = _both }),
        ["an owned companion"] = (Game.CompanionAttr, new S2CCompanionAttr { AttrSet = _attack }),
        ["an owned skill"] = (Game.SkillAttr, new S2CSkillAttr { AttrSet = _attack }),
        ["a common talent"] = (Game.TalentCommonLevelUp, new S2CCommonTalentUp { TalentNodeId = Root, Level = 1, AddAttrs = _both }),
        ["a promotion"] = (Game.TalentPromotionLevelUp, new S2CPromotTalentUp { TalentNodeId = Root, Level = 1, AddAttrs = _both }),
        ["traits"] = (Game.TraitRefresh, new S2CRefreshTraits { Attrs = _both }),
        ["a synergy"] = (Game.TraitRefresh, new S2CRefreshTraits { SynergyAttrs = _both }),
        ["a finished research"] = (Game.ResearchAccelerate, new S2CAccelerateResearch { AddAttrs = _both }),
        ["a set of the collection"] = (Game.CollectionUpgrade,
            new S2CCollectionUpgrade { CollectionDto = new CollectionDto { Id = 701, Type = 3, Lv = 1 }, AddAttrs = _both }),
        ["a bought treasure"] = (Game.TreasureBuy,
            new S2CBuyTreasure { NewTreasure = new TreasureDetail { TreasureId = Pot, Level = 1 }, AddAttrs = _both }),
        ["a raised treasure"] = (Game.TreasureLevelUp,
            new S2CLevelupTreasure { UpdateTreasure = new TreasureDetail { TreasureId = Pot, Level = 2 }, AddAttrs = _both }),
        ["a drawn supply"] = (Game.SuppliesRandom,
            new S2CRandomSupplies { NewSupplies = new SuppliesDetail { SuppliesId = Bread, Level = 1 }, AddAttrs = _both }),
        ["a raised supply"] = (Game.SuppliesLevelUp,
            new S2CLevelupSupplies { UpdateSupplies = new SuppliesDetail { SuppliesId = Bread, Level = 2 }, AddAttrs = _both }),
        ["a blessing"] = (Game.BlessingReceive, new S2CBlessingReceive { Attrs = _attack }),
        ["the list of blessings"] = (Game.BlessingInfo, new S2CBlessingInfo { Attrs = _attack }),
        ["a rank for adverts"] = (Game.AdModuleInfo, new S2CAdvertisementInfo { VipDto = new VipDto { Vip = 2, Attrs = _both } }),
    };

    /// <summary>
    /// Only the names go to the theory, and the test looks the message up again by its name. A new
    /// entry in the table is therefore tested without any further change.
    /// </summary>
    public static TheoryData<string> Grants => [.. _grants.Keys];

    [Theory]
    [MemberData(nameof(Grants))]
    public void A_grant_reaches_the_fight_at_once(string what)
    {
        Begin(attributes: new AttrSet { Attack = 1000, Hp = 1000, AtkSpeed = 10000, CritDmgPercent = 15000 }, companions: 40001);
        (Game code, IMessage reply) = _grants[what];
        // What a login brings is stored silently.
        Receive(code, reply.Descriptor.Parser.ParseFrom([]));
        BigInteger Attack(Combat unit) => unit.GetBigAttrValue(AttrId.Attack, true);
        // Both values are taken after the empty answer and before the real one, so that the rise
        // below can come from the grant alone.
        var (companion, power) = (Attack(GameRules.Partners[0]), GameRules.player!.Fight);

        Receive(code, reply);

        Assert.Equal(1100, Attack(Hero));
        // The printed reply names the field only where health is granted. Grants of attack alone
        // must leave the health at 1000.
        Assert.Equal(reply.ToString()!.Contains("hpPercent") ? 1200 : 1000, Hero.GetBigAttrValue(AttrId.Hp, true));
        Assert.True(Attack(GameRules.Partners[0]) > companion && GameRules.player!.Fight > power);
    }
}
