/*
 * Registers the necklace requests, the attributes a worn necklace grants and the counts that goals
 * read, all working on the player's Necklaces part. New necklaces come in through Give, which
 * numbers them, stores them and tells the client; plain item gifts reach it through the IKeeper
 * methods. Requests that name a necklace look it up through Owned, which also checks that the
 * module is open. Attributes are never stored but worked out from level, strength and extras
 * whenever they are asked for.
 */
using Kestrune.Data;
using Kestrune.Protocol;
using static Kestrune.Server.Necklaces;

namespace Kestrune.Server;

/// <summary>Winning, wearing, strengthening and dismantling necklaces. The bag's size is only shown: no prize is ever lost.</summary>
internal sealed class NecklaceRules : Feature, IKeeper
{
    private const int Wear = 0, TakeOff = -1;

    /// <summary>Every necklace is a record of its own, so a mistyped gift must not make millions.</summary>
    private const int MostInOneGift = 200;

    public NecklaceRules(Rulebook rules) : base(rules)
    {
        Lists(Game.NecklaceOwnedList, List);
        // Sends plain items of this category to the IKeeper methods below, so that they become
        // records in Owned.
        Keeps(ItemConfigTable.Category_Necklace, this);
        Grants(AttrSource.Necklace, player => Worn(player) is { } worn ? Attributes(Tables, worn) : new AttrSet());
        Measures(Goal.ItemsOwned, ItemConfigTable.Category_Necklace, player => player.Get<Necklaces>().Owned.Count);
        Measures(Goal.ItemsWorn, ItemConfigTable.Category_Necklace, player => Worn(player) == null ? 0 : 1);
        On<C2SStrengthenNL>(Game.NecklaceStrengthening, Strengthen);
        On<C2SWearNecklace>(Game.NecklaceWear, Change);
        On<C2SDecomposeNL>(Game.NecklaceDecompose, (player, request) => new S2CDecomposeNL
        {
            NecklaceId = request.NecklaceId, ShowItems = { Dismantle(player, request.NecklaceId) },
        });
        On<C2SBatchDecomposeNL>(Game.NecklaceBatchDecompose, DismantleMany);
    }

    private NecklacePowderConfigTable Powder => Tables.Get<NecklacePowderConfigTable>();
    private int PowderId => Constants.GetNecklaceResId();

    /// <summary>Gives a necklace of a level, with the attributes that were gathered for it, and tells the client.</summary>
    public static Necklace Give(Player player, int itemId, int level, params IEnumerable<(int AttrId, int Value)> extras)
    {
        // Ids start at 1, because LastId is raised before it is used; that leaves 0 free to mean
        // that nothing is worn.
        var necklaces = player.Get<Necklaces>();
        var necklace = new Necklace
        {
            Id = ++necklaces.LastId,
            ItemId = itemId,
            Level = level,
            Extras = [.. extras.Select(extra => new Extra { AttrId = extra.AttrId, Value = extra.Value })],
        };
        necklaces.Owned.Add(necklace);
        if (player.HasEntered)
            player.Push(Game.NecklaceNewItem, new S2CNewNecklace { Necklaces = { ToMessage(player.Tables, necklace) } });
        return necklace;
    }

    /// <summary>
    /// Copies of one item are separate records, so they are counted one by one, the worn one
    /// included.
    /// </summary>
    long IKeeper.Count(Player player, int itemId) => player.Get<Necklaces>().Owned.Count(necklace => necklace.ItemId == itemId);

    /// <summary>As a plain item a necklace comes at level 1.</summary>
    List<ShowItem> IKeeper.Add(Player player, int itemId, int count)
    {
        // Checked before the loop, so that a gift of 201 is refused whole and leaves no necklaces
        // behind.
        Refusal.Unless(count <= MostInOneGift, Tip.BagFull);
        for (int i = 0; i < count; i++) Give(player, itemId, 1);
        return [ShowItem.Of(itemId, count)];
    }

    private S2CStrengthenNL Strengthen(Player player, C2SStrengthenNL request)
    {
        var necklace = Owned(player, request.NecklaceId);
        int grade = Grade(Tables, necklace);
        Refusal.Unless(!Powder.IsMaxLevel(grade, necklace.Strength), Tip.HighestLevel);
        // The price is read at the present strength, so it must be paid before the strength goes
        // up.
        player.Pay(PowderId, Powder.GetStrengthCost(grade, necklace.Strength));
        necklace.Strength++;
        return new() { NecklaceId = necklace.Id, StrengthenLevel = necklace.Strength, AddAttrs = Attributes(Tables, necklace) };
    }

    private static S2CWearNecklace Change(Player player, C2SWearNecklace request)
    {
        var necklaces = player.Get<Necklaces>();
        int id = Owned(player, request.NecklaceId).Id;
        // Putting one on replaces whatever was worn, but only the worn one can be taken off: with
        // 7 worn, a request to take off 5 is refused.
        Refusal.Unless(request.Action == Wear || (request.Action == TakeOff && necklaces.Worn == id));
        necklaces.Worn = request.Action == Wear ? id : 0;
        return new S2CWearNecklace { EquippedNecklack = necklaces.Worn };
    }

    private S2CBatchDecomposeNL DismantleMany(Player player, C2SBatchDecomposeNL request)
    {
        Refusal.Unless(request.NecklaceIds.Count > 0);
        // Each id is looked up afresh, so one that is named twice is refused the second time as
        // not owned.
        var powder = request.NecklaceIds.SelectMany(id => Dismantle(player, id)).Merged();
        return new S2CBatchDecomposeNL { NecklaceIds = { request.NecklaceIds }, ShowItems = { powder } };
    }

    private List<ShowItem> Dismantle(Player player, int id)
    {
        var necklace = Owned(player, id);
        // Worn returns the very object that lies in Owned, so comparing references is enough. The
        // check keeps the worn id from pointing at a necklace that is gone.
        Refusal.Unless(necklace != Worn(player), NecklaceTip.IsWorn);
        player.Get<Necklaces>().Owned.Remove(necklace);
        // The yield follows grade and strength; the level it was won at plays no part.
        return player.Give(PowderId, Powder.GetDecomposeReward(Grade(Tables, necklace), necklace.Strength));
    }

    /// <summary>The necklace that a request names.</summary>
    private static Necklace Owned(Player player, int id)
    {
        player.Require(ModuleId.Necklaces);
        return player.Get<Necklaces>().Find(id) ?? throw new Refusal(Tip.NotOwned);
    }

    /// <summary>
    /// Null when nothing is worn, since no necklace has the id 0.
    /// </summary>
    private static Necklace? Worn(Player player) => player.Get<Necklaces>().Find(player.Get<Necklaces>().Worn);

    private static int Grade(ConfigTables tables, Necklace necklace) => tables.Get<ItemConfigTable>().GetQuality(necklace.ItemId);

    private static AttrSet Attributes(ConfigTables tables, Necklace necklace)
    {
        // Level and strength add up to one row number within the grade: a necklace won at level 2
        // and strengthened 3 times reads row 5. Without such a row the percentages are 0, but the
        // extras still count.
        var row = tables.Get<NecklacelevelConfigTable>().GetConfigByLevel(Grade(tables, necklace), necklace.Level + necklace.Strength);
        return AttrSet.Sum(
        [
            (AttrId.AtkPercent, row?.atkPercent ?? 0),
            (AttrId.HpPercent, row?.hpPercent ?? 0),
            .. necklace.Extras.Select(extra => (extra.AttrId, extra.Value)),
        ]);
    }

    private S2CNecklaces List(Player player) => new()
    {
        Necklaces = { player.Get<Necklaces>().Owned.Select(necklace => ToMessage(Tables, necklace)) },
        EquippedNecklack = player.Get<Necklaces>().Worn,
    };

    /// <summary>
    /// Attrs is the full sum with the extras in it; ShowAttrs lists the extras again on their own,
    /// so the two must not be added together.
    /// </summary>
    private static NecklaceObj ToMessage(ConfigTables tables, Necklace necklace) => new()
    {
        NecklaceId = necklace.Id,
        ConfigId = necklace.ItemId,
        Level = necklace.Level,
        StrengthenLevel = necklace.Strength,
        Attrs = Attributes(tables, necklace),
        ShowAttrs = { necklace.Extras.Select(extra => new ShowAttrInfo { AttrKey = extra.AttrId, AttrVal = extra.Value }) },
    };
}
