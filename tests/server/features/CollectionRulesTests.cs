namespace Kestrune.Tests.Server;

public class CollectionRulesTests : RuleTest
{
    private const int Pair = 1, Single = 2, Equipment = 1, Dagger = 10001, Axe = 10002;

    protected override IEnumerable<IConfig> Rows =>
    [
        new CollectionListConfig { TypeId = Pair, Name = "", ItemId = $"{Dagger}_{Axe}", type = Equipment },
        new CollectionListConfig { TypeId = Single, Name = "", ItemId = $"{Dagger}", type = Equipment },
        new CollectionLevelConfig { TypeId = 1001, AttributeId = AttrId.AtkPercent, Value = 100 },
        new CollectionLevelConfig { TypeId = 1002, AttributeId = AttrId.AtkPercent, Value = 300 },
        new CollectionLevelConfig { TypeId = 2001, AttributeId = AttrId.AtkPercent, Value = 50 },
    ];

    private static C2SCollectionUpgrade Raise(int set, int type = Equipment) => new() { Id = set, Type = type };

    [Fact]
    public async Task A_set_follows_its_weakest_member_up_to_its_top()
    {
        await using TestClient client = await Enter();
        Assert.Equal([0, 0],
            client.Last<S2CCollectionInfo>(Game.CollectionInfo).TypeDatas.Single().CollectionDtos.Select(set => set.Lv));
        Own(Dagger, level: 9);
        Assert.Equal((int)Tip.Locked, await client.Refused(Game.CollectionUpgrade, Raise(Single)));

        Server.Act(client, player => player.Open(ModuleId.Collection));
        foreach (var request in new[] { Raise(Pair), Raise(Single, type: 2), Raise(99) })
            Assert.Equal((int)Tip.NotFulfilled, await client.Refused(Game.CollectionUpgrade, request));
        Assert.Equal(50, await Total(Single));
        Assert.Equal((int)Tip.HighestLevel, await client.Refused(Game.CollectionUpgrade, Raise(Single)));

        Own(Axe, level: 1);
        Assert.Equal(150, await Total(Pair));
        Assert.Equal((int)Tip.NotFulfilled, await client.Refused(Game.CollectionUpgrade, Raise(Pair)));
        Own(Axe, level: 2);
        Assert.Equal(350, await Total(Pair));
        Assert.Equal(3, Held(client, player => player.Progress(Goal.CollectionLevels)));

        void Own(int item, int level) =>
            Server.Act(client, player => player.Get<Collectibles>().Owned[item] = new() { Level = level });

        async Task<long> Total(int set) =>
            (await client.Ask<S2CCollectionUpgrade>(Game.CollectionUpgrade, Raise(set))).AddAttrs.AtkPercent;
    }
}
