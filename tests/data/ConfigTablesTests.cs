/*
 * Loads configuration tables from packs made in memory and checks how rows are read, ordered and
 * kept apart. Pack builds a complete pack with rows for the help table alone and sends it through
 * bytes, so the tests read what a stored pack would give. ConfigTables.Load then fills a new set
 * of tables from it.
 */
using MessagePack;

namespace Kestrune.Tests.Data;

public class ConfigTablesTests
{
    [Fact]
    public void A_record_takes_what_it_knows_and_keeps_defaults_for_the_rest()
    {
        // Written by hand: fields in another order, one that the record lacks, one left out, one without a value.
        byte[] row = MessagePackSerializer.ConvertFromJson(
            """{ "Value": "7", "Comment": [1, { "a": 2 }], "TypeId": 5, "FunctionID": null }""",
            cancellationToken: TestContext.Current.CancellationToken);
        var pack = Pack();
        // Rows are found by position: an entry of DataBytes belongs to the class name at the same
        // index. Replacing that entry puts the handwritten row in.
        pack.DataBytes[pack.ClassNames.IndexOf("InitConfig")] = [row];
        var tables = ConfigTables.Load(pack);

        var constant = tables.Get<InitConfigTable>().GetConfigItemById(5)!;
        Assert.Equal(("7", null), (constant.Value, constant.FunctionID));
    }

    [Fact]
    public void Rows_keep_the_order_of_the_pack()
    {
        var tables = ConfigTables.Load(Pack(Help(9, 1), Help(2, 1), Help(5, 2), Help(1, 1)));

        Assert.Equal([9, 2, 5, 1], tables.Get<HelpInfoConfigTable>().Rows.Select(row => row.TypeId));
        // The index by module keeps the order of the pack too, and leaves out 5, which belongs to
        // module 2.
        Assert.Equal([9, 2, 1], tables.Get<HelpInfoConfigTable>().GetHelpsByModuleId(1)!.Select(row => row.TypeId));
    }

    [Fact]
    public void A_key_that_is_there_twice_stops_the_load() =>
        Assert.Throws<ArgumentException>(() => ConfigTables.Load(Pack(Help(1, 1), Help(1, 2))));

    [Fact]
    public void Two_sets_in_one_process_do_not_meet()
    {
        var first = ConfigTables.Load(Pack(Help(1, 1)));
        var second = ConfigTables.Load(Pack(Help(2, 1)));

        Assert.False(first.Get<HelpInfoConfigTable>().ContainKey(2));
        Assert.False(second.Get<HelpInfoConfigTable>().ContainKey(1));
        // Each table must point back to its own set, as lookups from one table to another would
        // otherwise cross over.
        Assert.All(first.CfgList, table => Assert.Same(first, table.Tables));
    }

    [Fact]
    public void The_loading_screen_fills_all_tables_step_by_step()
    {
        var tables = new ConfigTables();
        var pack = new ConfigPack();
        // One default record for each table makes a table that was skipped, or filled twice, show
        // up in the count.
        foreach (var table in tables.CfgList)
            pack.Add(table.ConfigPath(), table.RecordType, [(IConfig)Activator.CreateInstance(table.RecordType)!]);

        // The last step has fewer left.
        int step = tables.CfgList.Count / 2 + 1;
        tables.ParseStep(pack, 0, step);
        // Asks for more tables than are left: with 10 tables a step is 6, so this call starts at 6
        // and finds 4. ParseStep has to stop at the end of the list.
        tables.ParseStep(pack, step, step);

        // The tables have different record types, so the count is looked up on each table's own
        // type at run time.
        Assert.All(tables.CfgList, table => Assert.Equal(1, ((dynamic)table).GetConfigItemCount()));
    }

    private static HelpInfoConfig Help(int id, int module) => new() { TypeId = id, Module = module };

    /// <summary>A pack with every table, of which only one has rows.</summary>
    private static ConfigPack Pack(params HelpInfoConfig[] rows)
    {
        var pack = new ConfigPack();
        var tables = new ConfigTables();
        // Includes the server's tables, and gives those without rows an empty list so that each
        // has its entry in the pack.
        foreach (var table in tables.CfgList.Concat(tables.ServerList))
            pack.Add(table.ConfigPath(), table.RecordType, table is HelpInfoConfigTable ? rows : []);
        return ConfigPack.Read(pack.ToBytes());
    }
}
