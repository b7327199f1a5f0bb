namespace Kestrune.Driver;

/// <summary>Every set as high as its members allow; after a week those of the second grade wait for a level.</summary>
internal sealed class CollectionShare : SampleShare
{
    private const int WaitingGrade = 2;

    /// <summary>After the shares that hand the members out.</summary>
    protected override int Order => 10;

    protected override void Add(Player player, Sample sample)
    {
        foreach (CollectionListConfig set in player.Tables.Get<CollectionListConfigTable>().Rows)
        {
            int level = set.Members().Min(player.Get<Collectibles>().LevelOf);
            bool waits = sample == Sample.Week && player.Tables.Get<ItemConfigTable>().GetQuality(set.Members()[0]) == WaitingGrade;
            player.Get<CollectionBook>().Levels[set.TypeId] = waits ? Math.Max(0, level - 1) : level;
        }
    }
}
