/*
 * Keeps the levels of a player's sets, raises them on request and tells the client what they
 * grant. The constructor ties the list, the upgrade request and the goal to their methods. An
 * upgrade passes the checks, changes the CollectionBook and is then answered from the changed
 * book; checks, entries and attributes read a level through LevelOf.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Sets of weapons, armour, companions and skills. A level costs nothing; it waits for the set's weakest member.</summary>
internal sealed class CollectionRules : Feature
{
    public CollectionRules(Rulebook rules) : base(rules)
    {
        Lists(Game.CollectionInfo, player => All(player.Get<CollectionBook>()));
        On<C2SCollectionUpgrade>(Game.CollectionUpgrade, Upgrade);
        Measures(Goal.CollectionLevels, (player, _) => player.Get<CollectionBook>().Levels.Values.Sum());
    }

    private CollectionListConfigTable Sets => Tables.Get<CollectionListConfigTable>();
    private CollectionLevelConfigTable Levels => Tables.Get<CollectionLevelConfigTable>();

    private S2CCollectionUpgrade Upgrade(Player player, C2SCollectionUpgrade request)
    {
        player.Require(ModuleId.Collection);
        var book = player.Get<CollectionBook>();
        var set = Sets.Find(request.Id);
        Refusal.Unless(set != null && set.type == request.Type);
        int level = LevelOf(book, set);
        Refusal.Unless(level < Levels.GetMaxLevel(set.TypeId), Tip.HighestLevel);
        // The lookup gives 0 for an item that is not owned, so a member he lacks reads as level 0.
        Refusal.Unless(Levels.CanUpgrade(set, level, player.Get<Collectibles>().LevelOf));

        // Written after the last refusal, so a refused request leaves the book as it was. The
        // answer reads the book again and must follow: from level 3 this stores 4, and Lv says 4.
        book.Levels[set.TypeId] = level + 1;
        return new S2CCollectionUpgrade { CollectionDto = Entry(book, set), AddAttrs = Attributes(book) };
    }

    /// <summary>With those of level 0: the client shows a dot only for sets that it was told of.</summary>
    private S2CCollectionInfo All(CollectionBook book)
    {
        var all = new S2CCollectionInfo { Attrs = Attributes(book) };
        foreach (var sets in Sets.Rows.GroupBy(set => set.type))
        {
            var entries = sets.Select(set => Entry(book, set));
            all.TypeDatas.Add(new CollectionTypeDataDto { Type = sets.Key, CollectionDtos = { entries } });
        }
        return all;
    }

    /// <summary>
    /// A set missing from the book is at level 0. A stored level above the table's highest reads as
    /// the highest: 12 stored with a maximum of 10 gives 10.
    /// </summary>
    private int LevelOf(CollectionBook book, CollectionListConfig set) =>
        Math.Min(book.Levels.GetValueOrDefault(set.TypeId), Levels.GetMaxLevel(set.TypeId));

    private CollectionDto Entry(CollectionBook book, CollectionListConfig set) =>
        new() { Id = set.TypeId, Type = set.type, Lv = LevelOf(book, set) };

    /// <summary>
    /// Goes through the sets in the tables; one without a row for its level adds nothing.
    /// </summary>
    private AttrSet Attributes(CollectionBook book) => AttrSet.Sum(
        from set in Sets.Rows
        let row = Levels.GetLevelConfig(set.TypeId, LevelOf(book, set))
        where row != null
        select (row.AttributeId, row.Value));
}
