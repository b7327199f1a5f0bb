using Google.Protobuf;

namespace Kestrune.Tests.Server;

public class CollectibleRulesTests : RuleTest
{
    private const int Dagger = 10001, Axe = 10002, Pan = 10003, BestWeapon = 10035, Shirt = 20001;
    private const int Cat = 40001, Bear = 40002, Fireball = 70001;

    /// <summary>The copies that take an item from level 1 to its top.</summary>
    private const int ToTheTop = 68;

    private async Task<TestClient> EnterWith(params (int Id, int Level, int Copies)[] pieces)
    {
        var client = await Enter();
        Server.Act(client, player =>
        {
            foreach (int module in (int[])[ModuleId.Weapons, ModuleId.Armour, ModuleId.CompanionTab, ModuleId.Skills,
                ModuleId.FirstCompanionSlot, ModuleId.FirstCompanionSlot + 1, ModuleId.FirstSkillSlot])
                player.Open(module);
            foreach (var (id, level, copies) in pieces)
                player.Get<Collectibles>().Owned[id] = new() { Level = level, Copies = copies };
        });
        return client;
    }

    private string Stored(TestClient client) =>
        Held(client, player => PartJson.Write(player.Get<Collectibles>()));

    private static (int, int, int)[] Read(IEnumerable<ICollectedItem> items) =>
        [.. items.Select(it => (it.ItemConfigId, it.Level, it.Count))];
    private static (int, long)[] Read(IEnumerable<ShowItem> items) => [.. items.Select(it => (it.ItemConfigId, it.Count))];

    [Fact]
    public async Task What_is_raised_and_worn_counts_and_is_there_at_the_next_login()
    {
        var client = await EnterWith((Dagger, 1, 2), (Axe, 1, 0), (Shirt, 1, 0), (Cat, 1, 0), (Fireball, 1, 0));
        await client.Send(Game.EquipStrength, new C2SEquipStrength { ItemConfigId = Dagger });
        await client.Send(Game.EquipPuton, new C2SEquipPuton { ItemConfigId = Axe });
        await client.Send(Game.EquipPuton, new C2SEquipPuton { ItemConfigId = Dagger });
        await client.Send(Game.CompanionPuton, new C2SCompanionPuton { ItemConfigId = Cat, Index = 1 });
        await client.Next<S2CCompanionList>(Game.CompanionInfoList);

        client = await Enter();
        var equipment = client.Last<S2CEquipList>(Game.EquipInfoList);
        Assert.Equal([(Dagger, 2, 0), (Axe, 1, 0), (Shirt, 1, 0)], Read(equipment.Equips));
        Assert.Equal((Dagger, 0), (equipment.DressWeapon, equipment.DressArmor));
        var granted = client.Last<S2CEquipAttr>(Game.EquipAttr).AttrSet;
        Assert.Equal((220 + 200 + 660, 200), (granted.AtkPercent, granted.HpPercent));
        Assert.Equal([0, Cat, 0, 0, 0], client.Last<S2CCompanionList>(Game.CompanionInfoList).Dresses);
        Assert.Equal(new int[6], client.Last<S2CSkillList>(Game.SkillInfoList).Dresses);
        Assert.Equal(300, client.Last<S2CSkillAttr>(Game.SkillAttr).AttrSet.AtkPercent);
        Server.Act(client, player => Assert.Equal((2, 1, 1), (
            player.Progress(Goal.ItemsOwned, ItemConfigTable.Category_Weapon),
            player.Progress(Goal.ItemsWorn, ItemConfigTable.Category_Companion),
            player.Progress(Goal.ItemLevelUps, ItemConfigTable.Category_Weapon))));
    }

    [Fact]
    public async Task A_batch_raises_what_its_merges_make_and_answers_before_the_list()
    {
        var client = await EnterWith((Dagger, 1, ToTheTop + 16), (Shirt, 1, 50));
        var reply = await client.Ask<S2CEquipStrengthBatch>(Game.EquipStrengthBatch, new C2SEquipStrengthBatch());
        Assert.Equal([(Dagger, 20), (Axe, 2)], Read(reply.LevelUpItems));
        Assert.Equal([(Axe, 3)], Read(reply.CompoundItems));

        var list = await client.Next<S2CEquipList>(Game.EquipInfoList);
        Assert.Equal([(Dagger, 20, 1), (Axe, 2, 1), (Shirt, 1, 50)], Read(list.Equips));
    }

    [Fact]
    public async Task A_merge_is_one_merge()
    {
        var client = await EnterWith((Cat, 20, 11));
        var reply = await client.Ask<S2CCompanionCompound>(Game.CompanionCompound, new C2SCompanionCompound { ItemConfigId = Cat });
        Assert.Equal((0, Cat), (reply.Code, reply.ItemConfigId));
        Assert.Equal([(Cat, 20, 6), (Bear, 1, 1)], Read((await client.Next<S2CCompanionList>(Game.CompanionInfoList)).Companions));
    }

    [Fact]
    public async Task Refusals_say_why_and_change_nothing()
    {
        var client = await EnterWith((Dagger, 1, 1), (Axe, 20, 4), (BestWeapon, 20, 99), (Cat, 1, 0), (Bear, 1, 0), (Fireball, 1, 9));
        await client.Send(Game.CompanionPuton, new C2SCompanionPuton { ItemConfigId = Cat });
        await client.Next<S2CCompanionList>(Game.CompanionInfoList);
        string before = Stored(client);

        (Game Code, IMessage Request, Enum Tip)[] tipped =
        [
            (Game.EquipStrength, new C2SEquipStrength { ItemConfigId = Dagger }, Tip.NotEnoughItems),
            (Game.EquipStrength, new C2SEquipStrength { ItemConfigId = BestWeapon }, Tip.HighestLevel),
            (Game.EquipStrength, new C2SEquipStrength { ItemConfigId = Fireball }, Tip.NotOwned),
            (Game.EquipPuton, new C2SEquipPuton { ItemConfigId = Pan }, Tip.NotOwned),
            (Game.EquipTakeoff, new C2SEquipTakeoff { ItemConfigId = Dagger }, CollectibleTip.NotWorn),
            (Game.CompanionPuton, new C2SCompanionPuton { ItemConfigId = Cat, Index = 1 }, CollectibleTip.WornElsewhere),
            (Game.CompanionPuton, new C2SCompanionPuton { ItemConfigId = Bear, Index = 2 }, Tip.Locked),
            (Game.CompanionPuton, new C2SCompanionPuton { ItemConfigId = Bear, Index = -1 }, Tip.NotFulfilled),
            (Game.CompanionTakeoff, new C2SCompanionTakeoff { ItemConfigId = Cat, Index = 7 }, CollectibleTip.NotWorn),
            (Game.SkillPuton, new C2SSkillPuton { ItemConfigId = Cat }, Tip.NotOwned),
            (Game.SkillPuton, new C2SSkillPuton { ItemConfigId = Fireball, Index = 6 }, Tip.NotFulfilled),
        ];
        foreach (var (code, request, tip) in tipped)
            Assert.Equal((request, Convert.ToInt32(tip)), (request, await client.Refused(code, request)));

        (int Id, Enum Tip)[] merges =
            [(Dagger, CollectibleTip.NotAtTop), (Axe, Tip.NotEnoughItems), (BestWeapon, CollectibleTip.BestThereIs)];
        foreach (var (id, tip) in merges)
            Assert.Equal(Convert.ToInt32(tip),
                (await client.Ask<S2CEquipCompound>(Game.EquipCompound, new C2SEquipCompound { ItemConfigId = id })).Code);
        foreach (int type in (int[])[0, 2])
            Assert.NotEqual(0, (await client.Ask<S2CEquipStrengthBatch>(Game.EquipStrengthBatch,
                new C2SEquipStrengthBatch { Type = type })).Code);
        Assert.Equal(before, Stored(client));
    }

    [Fact]
    public async Task Nothing_grows_before_its_gate_opens()
    {
        var client = await Enter();
        Server.Act(client, player => player.Give(Fireball, 9));
        var reply = await client.Ask<S2CSkillStrengthBatch>(Game.SkillStrengthBatch, new C2SSkillStrengthBatch());
        Assert.Equal((int)Tip.Locked, reply.Code);
    }
}
