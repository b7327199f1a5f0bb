namespace Kestrune.Driver;

/// <summary>Weapons, armour, companions and skills: after a week the lower grades in every state, at the top all there is.</summary>
internal sealed class CollectibleShare : SampleShare
{
    private const int TopLevel = 20;

    protected override void Add(Player player, Sample sample)
    {
        int[] categories =
        [
            ItemConfigTable.Category_Weapon, ItemConfigTable.Category_Armor,
            ItemConfigTable.Category_Companion, ItemConfigTable.Category_Skill,
        ];
        foreach (int category in categories) Fill(player.Get<Collectibles>(), new CollectibleKind(player.Tables, category), sample);
    }

    private static void Fill(Collectibles all, CollectibleKind kind, Sample sample)
    {
        int[] ids = [.. kind.Ids.Take(sample.Pick(week: kind.Ids.Count * 3 / 5, top: kind.Ids.Count))];
        foreach ((int place, int id) in ids.Index())
            all.Owned[id] = new Collectibles.Piece
            {
                Level = sample.Pick(week: Math.Clamp(TopLevel + 2 - place * (TopLevel + 4) / ids.Length, 1, TopLevel), top: TopLevel),
                Copies = sample.Pick(week: (place * 5 + 6) % 8, top: id == ids[^1] ? 12345 : place % 5),
            };

        // After a week the best piece is still to be put on, and of several slots the last is free.
        int skipped = sample.Pick(week: 1, top: 0);
        int[] worn = [.. Enumerable.Reverse(ids).Skip(skipped).Take(kind.Slots)];
        if (kind.Slots > 1 && sample == Sample.Week) worn[^1] = 0;
        all.Worn[kind.Category] = worn;
    }
}
