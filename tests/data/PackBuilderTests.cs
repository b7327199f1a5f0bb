/*
 * Tests the step that turns text tables into a pack, with small tables written to a temporary
 * folder and with the game's own source tables. Collect reads a folder into a PackBuilder and runs
 * its checks, which gather faults instead of stopping at the first. Build additionally demands
 * that there are none and loads the result, so tests can query it as the game does. The tests on
 * the game's own tables guard ids and value curves that code relies on.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Kestrune.Pack;

namespace Kestrune.Tests.Data;

public sealed class PackBuilderTests : IDisposable
{
    /// <summary>
    /// A folder of its own for each test, as the builder reads all that lies in it; Dispose deletes
    /// it.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Rows_take_shared_values_until_the_next_section()
    {
        // The categories and the grade must exist, or the items below would be reported for
        // pointing to missing rows.
        Write("CategoryConfig", "TypeId | Name | Icon\n20 | a | b\n21 | a | b");
        Write("GradeConfig", "TypeId | Name | FrameResc | LetterResc | CompBg\n3 | a | b | c | d");
        // Lines with "=" give values to the rows that follow, and {TypeId} is replaced by each
        // row's own id. The \n in the raw text is a backslash and a letter, which the builder
        // turns into a line break. A cell may hold "|" as long as no spaces stand around it.
        var tables = Build("ItemConfig", """
            # Coins.
            ItemCategory = 20
            Grade = 3
            Icon = Item[{TypeId}]

            TypeId | Name | Desc
            1      | 金币 | 第一行\n第二行
            2      | 钻石 | a|b,c

            ItemCategory = 21
            TypeId | Name | Icon
            3      | 矿石 | ore
            """);

        var items = tables.Get<ItemConfigTable>();
        Assert.Equal([1, 2], items.GetItemIdsByCategory(20)!);
        Assert.Equal("第一行\n第二行", items.GetConfigItemById(1)!.Desc);
        Assert.Equal("a|b,c", items.GetConfigItemById(2)!.Desc);
        Assert.Equal("Item[2]", items.GetItemIcon(2));
        // The second section does not repeat Grade, so item 3 falls back to 0 instead of keeping
        // the 3 from above.
        Assert.Equal((3, 0), (items.GetQuality(2), items.GetQuality(3)));
    }

    [Theory]
    [InlineData("ItemConfig", "TypeId | Name | Colour\n1 | a | b", "(1): error PACK001: ItemConfig has no field Colour")]
    [InlineData("ItemConfig", "TypeId | Name | Grade\n1 | a | x", "(2): error PACK001: Grade: \"x\" is no whole number")]
    [InlineData("ItemConfig", "TypeId | Name\n1 | a | b", "(2): error PACK001: 3 cells under a header of 2")]
    [InlineData("ItemConfig", "TypeId | Name | Icon\n1 | a | b\n1 | c | d", "(3): error PACK001: ItemConfig 1 is there twice")]
    [InlineData("ZombieStageConfig", "TypeId | name | SceneRsc | hpRatio\n1 | a | b | 10000",
        "(2): error PACK001: ZombieStageConfig 1 needs an hpRatio")]
    [InlineData("ZombieBossConfig", "TypeId | Hp | atk\n1001 | 0 | 1", "(2): error PACK001: ZombieBossConfig 1001 needs an Hp")]
    [InlineData("ItemConfig", "TypeId | Name\n1 | a", "(2): error PACK001: ItemConfig 1 has no Icon")]
    [InlineData("ItemConfig", "TypeId | Name | Icon\n1 | a | b", "(2): error PACK001: ItemConfig 1 has no ItemCategory")]
    [InlineData("ArmorCombineConfig", "TypeId | NextID\n7 | 8",
        "(2): error PACK001: ArmorCombineConfig 7 NextID: there is no ItemConfig 8")]
    [InlineData("ArmorEquippedConfig", "TypeId\n7001\n8001",
        "(3): error PACK001: ArmorEquippedConfig 8001 TypeId: there is no ItemConfig 8")]
    [InlineData("WheelConfig", "TypeId | ItemID\n1 | 7_20,9_5", "(2): error PACK001: WheelConfig 1 ItemID: there is no ItemConfig 9")]
    [InlineData("NecklacePowderConfig", "TypeId | level\n30100 | 0\n30102 | 2",
        "(2): error PACK001: NecklacePowderConfig: no level leads to 30102")]
    [InlineData("TraitsConfig", "TypeId | GradeId | Weight\n1 | 1 | 2500", "(2): error PACK001: TraitsConfig: the chances of the grades")]
    [InlineData("SynergyConfig", "TypeId | Number\n1 | 5\n2 | 3", "(2): error PACK001: SynergyConfig: the rows of type 0 must stand")]
    [InlineData("ItemConfig", "TypeId | Grade\n1 | 3", "(2): error PACK001: ItemConfig 1 Grade: there is no GradeConfig 3")]
    [InlineData("ItemsConfig", "TypeId\n1", "(1): error PACK001: there is no table ItemsConfig")]
    public void Faults_name_their_place(string table, string text, string fault)
    {
        // Gives the cases one valid item, 7, so references to 8 and 9 fail alone: 7001 leads to
        // item 7 and passes, 8001 leads to 8. It also shows that subfolders are read.
        Write("other/ItemConfig", "TypeId | Name | Icon\n7 | a | b");
        Write(table, text);

        // Looks for the expected fault among all of them, since such a short table can break other
        // rules as well.
        Assert.Contains(Collect(_folder).Faults, found => found.ToString().Contains(table + ".txt" + fault));
    }

    [Fact]
    public void A_ladder_that_breaks_off_is_a_fault_with_its_place()
    {
        var builder = new PackBuilder();
        // Searches this test assembly, where BrokenLadder must stay the only ladder with a fault,
        // because Single below allows just one.
        builder.AddLadders(typeof(PackBuilderTests).Assembly);
        Assert.Contains("PackBuilderTests.cs", Assert.Single(builder.Faults).ToString());
        Assert.Contains("no hero 7", builder.Faults[0].Text);
    }

    /// <summary>
    /// The sequence is lazy, so the exception comes when the builder walks through the rows and not
    /// when it calls the method. The type arguments are written out because a lambda that only
    /// throws gives the compiler no result type.
    /// </summary>
    [Ladder]
    private static IEnumerable<IConfig> BrokenLadder() => Enumerable.Range(7, 1).Select<int, IConfig>(id =>
        throw new InvalidDataException($"there is no hero {id}"));

    [Fact]
    public void The_games_own_rows_hold_what_code_reads_by_id()
    {
        var tables = ConfigTables.Load(Collect(SourceFolder()).Build());
        var constants = tables.Get<InitConfigTable>();
        var items = tables.Get<ItemConfigTable>();

        Assert.All(typeof(ConstantId).GetFields(), id => Assert.True(constants.ContainKey((int)id.GetValue(null)!), id.Name));
        var adverts = tables.Get<AdvertisementConfigTable>();
        Assert.All(typeof(AdvertId).GetFields(), id => Assert.True(adverts.ContainKey((int)id.GetValue(null)!), id.Name));

        // The values of these constants are themselves item ids, so each is followed to its item.
        int[] itemConstants = [5, 6, 8, 11, 12, 15, 102303, 260304];
        Assert.All(itemConstants, id => Assert.True(items.ContainKey(constants.GetIntValue(id)), $"constant {id}"));

        // For these constants a value of 0 would count as missing, so having a row is not enough.
        int[] numbers = [2, 9, 14, 16, 17, 23, 26, 27, 101301, 102301, 102302, 102601, 102701, 102703, 103501, 103602, 103901,
            103905, 990002, 990003];
        Assert.All(numbers, id => Assert.True(constants.GetIntValue(id) > 0, $"constant {id}"));

        Assert.NotEmpty(constants.GetListValue(103806, ','));
        Assert.NotEmpty(constants.GetListValue(103808, ','));
        Assert.True(constants.ContainKey(103811));
        Assert.True(constants.ContainKey(990001));
        // Equal compares the sequence, so the ids must be 1 to 36 without a gap and in this order.
        Assert.Equal(Enumerable.Range(1, 36), tables.Get<AttributeDescConfigTable>().Rows.Select(row => row.TypeId));
    }

    [Theory]
    [InlineData("attack")]
    [InlineData("hp")]
    [InlineData("restoreHp")]
    [InlineData("atkSpeed")]
    [InlineData("critRate")]
    [InlineData("critDmgPercent")]
    [InlineData("doubleHitRate")]
    [InlineData("tripleHitRate")]
    public void Every_level_of_an_attribute_is_worth_more_and_costs_no_less_but_where_steps_begin_to_come_in_parts(string attribute)
    {
        var levels = ConfigTables.Load(Collect(SourceFolder()).Build()).Get<AttributeLevelConfigTable>();

        int level = 1, cheaper = 0;
        var step = levels.GetStep(attribute, level)!.Value;
        // The last level has "MAX" in place of a cost, which ends the walk. A gap before it makes
        // GetStep return null, and reading its Value then throws.
        while (step.NextCost != "MAX")
        {
            var next = levels.GetStep(attribute, ++level)!.Value;
            Assert.True(next.Value > step.Value, $"level {level}");
            // Counts the places where the next step costs less than the one before. "MAX" is ruled
            // out first because it cannot be parsed. Costs of 10, 20, 15 and 30 would count one,
            // the most that is allowed.
            if (next.NextCost != "MAX" && BigInteger.Parse(next.NextCost) < BigInteger.Parse(step.NextCost)) cheaper++;
            step = next;
        }
        Assert.True(level >= 100);
        Assert.InRange(cheaper, 0, 1);
    }

    /// <summary>
    /// The compiler fills in the path of this source file, so the result does not depend on the
    /// working directory, but the sources must be present where the tests run. Moving this file to
    /// another depth breaks the relative path.
    /// </summary>
    private static string SourceFolder([CallerFilePath] string file = "") =>
        Path.GetFullPath(Path.Combine(Path.GetDirectoryName(file)!, "../../content/tables"));

    private static PackBuilder Collect(string folder)
    {
        var builder = new PackBuilder();
        builder.AddFolder(folder);
        // The ladders add computed rows that belong to the game's tables; in a small test folder
        // they would bring in rows and faults that the test did not write.
        if (folder == SourceFolder()) builder.AddLadders(typeof(PackBuilder).Assembly);
        // Must follow all additions, since references between tables can only be judged when every
        // row is there.
        builder.Check();
        return builder;
    }

    private ConfigTables Build(string table, string text)
    {
        Write(table, text);
        var builder = Collect(_folder);
        // Shows unexpected faults here, before a faulty pack can lead to a less clear error in
        // Load.
        Assert.Empty(builder.Faults);
        return ConfigTables.Load(builder.Build());
    }

    private void Write(string table, string text)
    {
        string file = Path.Combine(_folder, table + ".txt");
        // The table name may contain a folder, as in "other/ItemConfig", which has to exist before
        // the file is written.
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
