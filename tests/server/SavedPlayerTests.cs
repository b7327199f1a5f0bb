/*
 * Checks that stored players survive changes to the program and its tables. A saved player lies
 * beside the tests as one JSON text a part; a test may replace some of these texts in _parts, and
 * Start then writes them to a folder of its own and runs a server on it. The results are read from
 * what the client receives, from the player inside the server, or from the folder through Stored.
 * Changes to _parts must come before Start, since nothing later carries them over.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Tests.Server;

/// <summary>A player whom earlier versions stored must load for ever.</summary>
public sealed class SavedPlayerTests : StrictTest, IDisposable
{
    /// <summary>
    /// Start and Stored find the player by the hash of this token, and the clients log in with it,
    /// so all of them must use the same one.
    /// </summary>
    private const string Token = "a token of the first days";

    private static readonly Type[] PartTypes =
        [.. typeof(IPart).Assembly.GetTypes().Where(type => type.GetInterfaces().Contains(typeof(IPart)))];

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    /// <summary>One file a part, named after its key.</summary>
    private readonly Dictionary<string, string> _parts = Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "server", "saved"))
        .ToDictionary(file => Path.GetFileNameWithoutExtension(file), File.ReadAllText);

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void No_two_parts_share_a_key() => Assert.Distinct(PartTypes.Select(KeyOf));

    [Fact]
    public void Every_part_has_been_saved_once()
    {
        // Compares the keys in the code with the names of the files, so a new part fails here
        // until a sample of it has been added.
        string[] absent = [.. PartTypes.Select(KeyOf).Except(_parts.Keys).Select(key => $"tests/server/saved/{key}.json")];
        Assert.True(absent is [], $"add {string.Join(", ", absent)}: the part of a player who has used the feature, "
            + "as this version stores it, in one line like the files beside it");
    }

    [Fact]
    public void Every_saved_part_is_still_read() => Assert.All(_parts, part => Assert.True(PartJson.Fits(part.Key, part.Value)));

    [Fact]
    public async Task He_has_all_that_he_had()
    {
        await using var client = await Enter();

        var info = client.Last<S2CPlayerInfo>(Game.GtPlayerInfo);
        // The coins are the very digits of the saved profile. They exceed a long, so any detour
        // through a number type of fixed size would show.
        Assert.Equal(("99999999999999999999703", true, 174),
            (info.PlayerInfo.Coin, info.PlayerInfo.MemberShip, info.AttrsLevel.AtkLevel));
        Assert.Contains(new CommonItem { ItemConfigId = ItemId.ExpStone, Count = 30 },
            client.Last<S2CItemList>(Game.ItemInfoList).Items);
        Assert.Equal(300024, client.Last<S2CFightStage>(Game.StageMainProgress).TopStageId);
        Assert.Equal(2, client.Last<S2CAdvertisementInfo>(Game.AdModuleInfo).VipDto.Vip);
    }

    [Theory]
    [InlineData("AttributeLevels", """{"Levels":{"attack":99999}}""")]
    [InlineData("Adverts", """{"Rank":99}""")]
    [InlineData("Blessings", """{"ById":{"180100":{"Level":90,"EndTime":2000000000}}}""")]
    [InlineData("StarMine", """{"Level":999,"Stars":{"360001":{"Level":900}}}""")]
    [InlineData("Heroes", """{"InUse":100001,"Owned":{"100001":{"Level":9999,"Star":99}}}""")]
    [InlineData("League", """{"Division":1999}""")]
    [InlineData("Campaign", """{"Stage":399999,"Top":399998}""")]
    public async Task A_level_beyond_its_table_locks_nobody_out(string key, string json)
    {
        // The text replaces the whole part, while the other parts stay as they were saved.
        _parts[key] = json;
        await using var client = await Enter();
        // All three are checked in each case. The ranges are wide on purpose: they need only tell
        // a sensible level from a raw one, such as 99999 for attack or 399999 for the stage.
        Assert.InRange(client.Last<S2CFightStage>(Game.StageMainProgress).CurrentStageId, 300001, 301000);
        Assert.InRange(client.Last<S2CPlayerInfo>(Game.GtPlayerInfo).AttrsLevel.AtkLevel, 1, 5000);
        Assert.InRange(client.Last<S2CAdvertisementInfo>(Game.AdModuleInfo).VipDto.Vip, 0, 50);
    }

    [Theory]
    [InlineData("""{"Rank":"second"}""")]
    [InlineData("""{"ById":null}""")]
    [InlineData("{\"Rank\":")]
    public async Task A_part_that_cannot_be_read_is_named_and_left_alone_while_the_rest_plays(string json)
    {
        // The three texts fail in different ways: a word where a number belongs, null where a
        // collection belongs, and JSON that breaks off. Each must lead to the same error, which
        // names the part.
        ExpectError("part Adverts of player");
        _parts["Adverts"] = json;
        using (var server = Start())
        {
            await using var client = await TestClient.Enter(server.Url, Token);
            // An act that needs the unreadable part fails as a whole, while one that does not need
            // it goes through.
            Assert.False(server.Act(client, player => player.Give(ItemId.AdvertFreeCard, 1)));
            Assert.True(server.Act(client, player => player.Give(ItemId.Coin, 1)));
        }

        // Read after the server has been disposed, so that its last save is included. The text
        // must be the same to the letter, for a repaired player may want it back.
        Assert.Equal(json, Stored()["Adverts"]);
    }

    /// <summary>He has gone back a version, and goes forth again later.</summary>
    [Fact]
    public async Task What_a_newer_program_added_is_carried_along()
    {
        // Pet, Moons and the Shine inside a star are unknown to this program. They sit at the top
        // of a part and deeper down, because both places must keep what they do not know.
        _parts["Profile"] = """{"Coins":"5","Pet":{"Name":"Mimi"},"Diamonds":3}""";
        _parts["StarMine"] = """{"Stars":{"360001":{"Level":2,"Shine":[7]}},"Moons":1,"$version":1}""";
        using (var server = Start())
        {
            await using var client = await TestClient.Enter(server.Url, Token);
            // Both parts are changed so that they have to be written anew; an untouched part would
            // prove nothing. The diamonds become 3 + 4 = 7.
            Assert.True(server.Act(client, player => player.Give(ItemId.Diamond, 4)));
            Assert.True(server.Act(client, player => player.Get<StarMine>().Stars[360001].Level = 3));
        }

        var stored = Stored();
        var (profile, mine) = (JsonNode.Parse(stored["Profile"])!, JsonNode.Parse(stored["StarMine"])!);
        Assert.Equal((7, "Mimi"), ((int)profile["Diamonds"]!, (string)profile["Pet"]!["Name"]!));
        Assert.Equal((3, 7, 1), ((int)mine["Stars"]!["360001"]!["Level"]!, (int)mine["Stars"]!["360001"]!["Shine"]![0]!, (int)mine["Moons"]!));
    }

    [Theory]
    [InlineData("Adverts")]
    [InlineData("StarMine")]  // has been converted before
    public async Task What_a_newer_program_has_converted_is_refused_at_the_title_and_stays(string key)
    {
        // Version 99 is higher than any this program can reach by its upgrades, so it cannot know
        // what the fields mean.
        _parts[key] = """{"Form":"new","$version":99}""";
        using (var server = Start())
        {
            // Connect is used because the login itself still succeeds; the refusal comes only with
            // the request for the player.
            await using var client = await TestClient.Connect(server.Url);
            await client.Ask<S2CLogin>(Game.AuthLoginCheck, new C2SLogin { PlatToken = Token });
            Assert.Equal((int)Tip.NewerSave, await client.Refused(Game.GtPlayerInfo, new C2SPlayerInfo()));
        }
        // Every part is compared, not just the one from the future: the refused player must not
        // have been written at all.
        Assert.Equal(_parts, Stored());
    }

    /// <summary>Ore, star coins and late levels are counted finer than they were, and some levels are no longer sold.</summary>
    [Fact]
    public async Task Nobody_loses_worth_to_a_new_unit_or_a_shorter_ladder_nor_gains_it_twice()
    {
        _parts["Profile"] = _parts["Profile"].Replace("99999999999999999999703", "1000");
        // Ore and star coins are stored in the old unit and must come out a hundredfold: 7 becomes
        // 700 and 5 becomes 500. 90003 keeps its 30. The last amount is the largest long, which
        // must stop at the top of the range instead of wrapping round to a negative number.
        _parts["Bag"] = """{"Items":{"90003":30,"90018":7,"90019":5,"90020":9223372036854775807}}""";
        _parts["AttributeLevels"] = """{"Levels":{"attack":450,"hp":400,"restoreHp":700,"critRate":143,"atkSpeed":102,"tripleHitRate":60}}""";
        _parts["StarMine"] = """{"Stars":{"360001":{"Level":2,"Speed":3,"Stored":9}}}""";
        // Rewards in letters change their unit as well, but only for the items concerned: 90019_2
        // becomes 90019_200, and 90002_300 stays. The other number is the largest that can still
        // be multiplied by 1000 within a long.
        _parts["Mailbox"] = _parts["Mailbox"].Replace("90002_300", "90019_2,90002_300").Replace("1800592000", $"{long.MaxValue / 1000}");

        using (var server = Start()) await Check(server);
        // The second server opens the folder as the first one left it. Start would write the old
        // parts again and so hide a conversion that runs twice.
        using (var server = new TestServer(_folder)) await Check(server);

        static async Task Check(TestServer server)
        {
            await using var client = await TestClient.Enter(server.Url, Token);
            server.Act(client, player =>
            {
                Assert.Equal([30, 700, 500], new[] { ItemId.ExpStone, ItemId.Ore, ItemId.BronzeStarCoin }.Select(item => (int)player.Count(item)));
                Assert.InRange(player.Count(ItemId.SilverStarCoin), long.MaxValue - 100, long.MaxValue);
                // The 1000 coins of the profile, plus what is paid back for levels that are no
                // longer sold.
                Assert.Equal(1000 + 6946559 + 7571749 + 689031, player.Count(ItemId.Coin));
                // 700 was 400 and 300 late steps. At twelve parts a step that makes 4000, which
                // ends at 2240 just as in the next test.
                Assert.Equal([450, 400, 2240], new[] { "attack", "hp", "restoreHp" }.Select(player.Get<AttributeLevels>().Of));
                Assert.Equal(727_000, player.Tables.Get<AttributeLevelConfigTable>().GetStep("attack", 450)!.Value.Value);
                Assert.Equal([141, 101, 60], new[] { "critRate", "atkSpeed", "tripleHitRate" }.Select(player.Get<AttributeLevels>().Of));
                Assert.Equal(900, player.Get<StarMine>().Stars[360001].Stored);
                Assert.Equal(["90019_200,90002_300"], player.Get<Mailbox>().Letters[0].Rewards);
                Assert.Contains(player.Get<Pit>().Segments.Values.SelectMany(segment => segment.Cells), cell => cell.Find == "90018_1200");
            });
        }
    }

    /// <summary>A save of the time when each step from 400 on came in twelve parts.</summary>
    [Theory]
    [InlineData(400, 400)]
    [InlineData(401, 401)]  // a part has become its whole step
    [InlineData(412, 401)]
    [InlineData(413, 402)]
    [InlineData(2320, 560)]
    [InlineData(2321, 561)]  // and from here on it is one still
    [InlineData(4000, 2240)]
    public async Task Levels_in_parts_become_whole_steps(int stored, int level)
    {
        // Up to 400 nothing changes. From there to 2320 twelve parts make one step, and a step
        // begun counts as whole: 412 gives 400 + 12 / 12 = 401, and 413 gives 402. Above 2320 each
        // level is one step: 4000 gives 560 + 1680 = 2240.
        _parts["AttributeLevels"] = $$"""{"Levels":{"attack":{{stored}}},"Owed":"0","$version":2}""";
        using (var server = Start()) await Check(server);
        // The stored result must not be converted again: by the same rule 2240 would shrink to
        // 554.
        using (var server = new TestServer(_folder)) await Check(server);

        async Task Check(TestServer server)
        {
            await using var client = await TestClient.Enter(server.Url, Token);
            server.Act(client, player => Assert.Equal(level, player.Get<AttributeLevels>().Of("attack")));
        }
    }

    /// <summary>A node opens the next at its own top, so none that he had finished may have grown longer.</summary>
    [Fact]
    public async Task Who_had_all_there_was_buys_on_when_there_is_more()
    {
        // Every node stands at the top it had then: 30 talents at 10, 24 research nodes at 5, and
        // 21 treasures and supplies at 30.
        _parts["Talents"] = $$"""{"Common":{{Levels(first: 1, count: 30, 10)}} }""";
        _parts["Research"] = $$"""{"Levels":{{Levels(first: 1, count: 24, 5)}} }""";
        _parts["Treasures"] = $$"""{"Levels":{{Levels(first: 60001, count: 21, 30)}} }""";
        _parts["Supplies"] = $$"""{"Levels":{{Levels(first: 65001, count: 21, 30)}} }""";
        using var server = Start();
        await using var client = await TestClient.Enter(server.Url, Token);
        server.Act(client, player =>
        {
            // The modules are opened and paid for generously, so a refusal below can only come
            // from the nodes themselves.
            foreach (int module in (int[])[ModuleId.Talents, ModuleId.Research, ModuleId.Treasures, ModuleId.Supplies]) player.Open(module);
            foreach (int item in (int[])[ItemId.TalentPoint, ItemId.Ore, ItemId.BronzeStarCoin, ItemId.Can]) player.Give(item, 1_000_000);
        });

        var talent = await client.Ask<S2CCommonTalentUp>(Game.TalentCommonLevelUp, new C2SCommonTalentUp { TalentNodeId = 31 });
        var research = await client.Ask<S2CResearchEntryUp>(Game.ResearchEntryLevelUp, new C2SResearchEntryUp { ResearchNodeId = 25 });
        var treasure = await client.Ask<S2CLevelupTreasure>(Game.TreasureLevelUp, new C2SLevelupTreasure { TreasureId = 60001 });
        var supply = await client.Ask<S2CLevelupSupplies>(Game.SuppliesLevelUp, new C2SLevelupSupplies { SuppliesId = 65001 });
        // Talent 31 and research 25 are the nodes after the last finished ones, and both can be
        // bought. The treasure and the supply had reached 30 and now go on to 31.
        Assert.Equal((1, 25, 31, 31), (talent.Level, research.ResearchEntrys.Single().ResearchNodeId,
            treasure.UpdateTreasure.Level, supply.UpdateSupplies.Level));

        // Writes a JSON object that gives each id the same level: first 1, count 2 and level 10
        // yield {"1":10,"2":10}.
        static string Levels(int first, int count, int level) =>
            $"{{{string.Join(',', Enumerable.Range(first, count).Select(id => $"\"{id}\":{level}"))}}}";
    }

    [Theory]
    [InlineData("Profile")]
    [InlineData("AttributeLevels")]
    [InlineData("Heroes")]
    [InlineData("Campaign")]
    [InlineData("Tally")]
    public async Task Without_what_the_fight_needs_he_is_told_so_at_the_title(string key)
    {
        ExpectError($"part {key} of player");
        // Valid JSON, but a list where an object belongs. Unlike an unreadable Adverts part, which
        // leaves the rest playable, one of these parts stops the entry.
        _parts[key] = "[1]";
        using var server = Start();
        await using var client = await TestClient.Connect(server.Url);
        await client.Ask<S2CLogin>(Game.AuthLoginCheck, new C2SLogin { PlatToken = Token });
        Assert.Equal((int)Tip.Unreadable, await client.Refused(Game.GtPlayerInfo, new C2SPlayerInfo()));
    }

    /// <summary>He wears, mans, fights as, or stands on what is no longer in the tables.</summary>
    [Theory]
    [InlineData("StarMine", """{"Stars":{"369999":{"Level":3,"Hero":100001,"Speed":5,"Start":1,"Stored":7}}}""")]
    [InlineData("Heroes", """{"InUse":109999,"Owned":{"109999":{"Level":5},"100002":{}}}""")]
    [InlineData("Collectibles", """{"Owned":{"19999":{"Level":3}}}""")]
    [InlineData("Treasures", """{"Levels":{"69999":3},"Worn":[69999]}""")]
    [InlineData("Supplies", """{"Levels":{"69999":3},"Worn":[69999]}""")]
    [InlineData("League", """{"Division":1999}""")]
    public async Task What_has_gone_from_the_tables_is_neither_shown_nor_in_the_way(string key, string json)
    {
        _parts[key] = json;
        await using var client = await Enter();
        // The vanished heroes, treasures and supplies have 9999 in their ids, so one search
        // through the text of the three lists finds any that is still shown.
        Assert.DoesNotContain("9999", string.Join(' ', client.Last<S2CHeroList>(Game.HeroInfoList),
            client.Last<S2CTreasureList>(Game.TreasureDetailList), client.Last<S2CSuppliesList>(Game.SuppliesDetailList)));
        // The hero in use is gone in one case only, and there the other hero he owns takes its
        // place. Elsewhere the saved choice must stand.
        Assert.Equal(key == "Heroes" ? 100002 : 100001, client.Last<S2CHeroList>(Game.HeroInfoList).Dresses);
    }

    [Fact]
    public void An_upgrade_runs_once()
    {
        var upgraded = PartJson.Read<Purse>("""{"Gold":7}""");
        // Without a version both steps run: Gold 7 is renamed to Cents and then multiplied to 700.
        // Written and read again it stays 700, and with version 1 only the second step is left to
        // run.
        Assert.Equal(700, upgraded.Cents);
        Assert.Equal(700, PartJson.Read<Purse>(PartJson.Write(upgraded)).Cents);
        Assert.Equal(700, PartJson.Read<Purse>("""{"Cents":7,"$version":1}""").Cents);
    }

    /// <summary>
    /// The key is a static property, read without an instance. It has to be a public property of
    /// the class itself, for this lookup finds neither an inherited static one nor an explicit
    /// implementation.
    /// </summary>
    private static string KeyOf(Type part) => (string)part.GetProperty(nameof(IPart.Key))!.GetValue(null)!;

    /// <summary>
    /// Opens the folder with a store of its own and lets Open fill the dictionary with key and
    /// text. The tests call it once their server is disposed.
    /// </summary>
    private Dictionary<string, string> Stored()
    {
        using var store = new Store(_folder);
        Dictionary<string, string> stored = [];
        store.Open(store.FindOrCreate(Secret.Hash(Token), 0).Id, stored);
        return stored;
    }

    private TestServer Start()
    {
        // The store is closed before the server opens the same folder. Save needs what Open
        // returns, so the player is opened first, although nothing that was read is used.
        using (var store = new Store(_folder))
        {
            long player = store.FindOrCreate(Secret.Hash(Token), 0).Id;
            store.Save(player, store.Open(player, []), _parts);
        }
        return new TestServer(_folder);
    }

    /// <summary>
    /// The server is gone when this returns. The caller can look only at messages already received
    /// and must not ask for more; a test that wants to ask keeps its own server from Start.
    /// </summary>
    private async Task<TestClient> Enter()
    {
        using var server = Start();
        var client = await TestClient.Enter(server.Url, Token);
        client.Vanish();
        return client;
    }

    private sealed class Purse : IPart
    {
        public static string Key => "Purse";

        /// <summary>
        /// The version stored with a part counts the steps already taken, so the order of the steps
        /// must stay as it is and a new one belongs at the end.
        /// </summary>
        public static Action<JsonObject>[] Upgrades =>
            [purse => purse.Rename("Gold", "Cents"), purse => purse["Cents"] = (int)purse["Cents"]! * 100];

        public int Cents = 0;
    }
}
