/*
 * Sends replies of the server to the treasure and supplies managers and compares the events they
 * raise, as one line of text, with the expected line. Both managers first receive a list that sets
 * what is owned and worn. Only then does the test subscribe, so the events of that preparation are
 * not heard. A row of Replies holds the message code, the reply and the line.
 */
using Google.Protobuf;

namespace Kestrune.Tests.Client.Treasures;

/// <summary>What the two managers announce, and in which order.</summary>
public sealed class KeepsakeMgrTests : ClientTest
{
    /// <summary>
    /// The skill of a treasure has the treasure's own id, whereas Bread and Tin stand for the
    /// skills 50001 and 50004, as the expected lines show.
    /// </summary>
    private const int Pot = 60001, Flute = 60002, Vase = 60004, Bread = 65001, Tin = 65004;

    private static readonly Dictionary<string, (Game Code, IMessage Reply, string Heard)> Replies = new()
    {
        ["another treasure"] =
            (Game.TreasureEquip, new S2CEquipTreasure { EqTreasureId = Vase }, "attr, dress 1 60001 60004, off 60001, on 60004 3"),
        ["the same treasure"] = (Game.TreasureEquip, new S2CEquipTreasure { EqTreasureId = Pot }, "attr"),
        ["no treasure"] = (Game.TreasureEquip, new S2CEquipTreasure(), ""),
        ["taking off by type"] =
            (Game.TreasureDemount, new S2CDemountTreasure { DemountTreasureId = Vase }, "attr, dress 1 60001 0, off 60001"),
        ["taking off nothing"] = (Game.TreasureDemount, new S2CDemountTreasure { DemountTreasureId = Flute }, "attr"),
        ["an empty purchase"] = (Game.TreasureBuy, new S2CBuyTreasure { AddAttrs = new AttrSet { AtkPercent = 1 } }, ""),
        ["raising what is worn"] = (Game.TreasureLevelUp, new S2CLevelupTreasure { UpdateTreasure = Treasure(Pot, 2) },
            "attr, up 60001 2"),
        ["raising what is not"] = (Game.TreasureLevelUp, new S2CLevelupTreasure { UpdateTreasure = Treasure(Vase, 4) }, "attr"),
        ["another supply"] = (Game.SuppliesEquip, new S2CEquipSupplies { EqSuppliesId = Tin }, "dress, attr, off 50001, on 50004 1"),
        ["a refused supply"] = (Game.SuppliesEquip, new S2CEquipSupplies(), "dress, attr"),
        ["drawing an owned one"] = (Game.SuppliesRandom, new S2CRandomSupplies { NewSupplies = Supply(Tin) }, "attr"),
        ["a list of supplies"] = (Game.SuppliesDetailList, new S2CSuppliesList(), ""),
    };

    /// <summary>
    /// Hands out the names alone; the test looks up the message by its name.
    /// </summary>
    public static TheoryData<string> Cases => [.. Replies.Keys];

    private static TreasureDetail Treasure(int id, int level) => new() { TreasureId = id, Level = level };
    private static SuppliesDetail Supply(int id) => new() { SuppliesId = id, Level = 1 };

    [Theory]
    [MemberData(nameof(Cases))]
    public void A_reply_is_announced_in_its_order(string what)
    {
        // Reading Ins creates the managers, which have to exist before the first message arrives.
        _ = (TreasureMgr.Ins, SuppliesMgr.Ins);
        // Pot and Vase are of the same type, and the later entry counts: Pot is worn. That is why
        // taking off the Vase is expected to take off 60001.
        Receive(Game.TreasureDetailList,
            new S2CTreasureList { Detail = { Treasure(Pot, 1), Treasure(Vase, 3) }, EquippedTreasures = { Vase, Pot } });
        Receive(Game.SuppliesDetailList,
            new S2CSuppliesList { Detail = { Supply(Bread), Supply(Tin) }, EquippedSupplies = { Bread } });

        List<string> heard = [];
        var ears = new Subscriptions();
        // Both attribute events are noted with the same word, so a row does not tell which manager
        // raised one.
        ears.Listen(EventID.TREASURE_ATTR_CHANGE, () => heard.Add("attr"));
        ears.Listen(EventID.SUPPLIES_ATTR_CHANGE, () => heard.Add("attr"));
        ears.Listen(EventID.SUPPLIES_DRESS_CHANGE, () => heard.Add("dress"));
        ears.Listen(EventID.TREASURE_DRESS_CHANGE, (int type, int before, int now) => heard.Add($"dress {type} {before} {now}"));
        ears.Listen(EventID.SKILL_DISBOARD, (int skill) => heard.Add($"off {skill}"));
        ears.Listen(EventID.SKILL_EQUIP, (int skill, int level) => heard.Add($"on {skill} {level}"));
        ears.Listen(EventID.SKILL_UPGRADE, (int skill, int level) => heard.Add($"up {skill} {level}"));
        Receive(Replies[what].Code, Replies[what].Reply);
        // Ends the subscriptions before the assertion, so that a failing case leaves no listeners
        // to the tests after it.
        ears.End();

        // One text checks order, number and arguments together; an empty one means that nothing
        // was announced.
        Assert.Equal(Replies[what].Heard, string.Join(", ", heard));
    }
}
