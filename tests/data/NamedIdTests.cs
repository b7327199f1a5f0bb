/*
 * Loads the built pack once for the class and looks up in it the ids that code refers to by name,
 * so that a constant without a row fails here.
 */
namespace Kestrune.Tests.Data;

/// <summary>The ids that code names have their rows.</summary>
public class NamedIdTests
{
    private static readonly ConfigTables Tables = ConfigTables.Load(ConfigPack.ReadBuilt());

    [Fact]
    public void Items() => Assert.All(Ids(typeof(ItemId)), id => Assert.NotNull(Tables.Get<ItemConfigTable>().Find(id)));

    [Fact]
    public void Modules() => Assert.All(Ids(typeof(ModuleId)), id => Assert.NotNull(Tables.Get<ModuleConfigTable>().Find(id)));

    [Fact]
    public void Who_has_cleared_no_stage_is_paid_as_for_the_first()
    {
        var idle = Tables.Get<IdleChestConfigTable>();
        Assert.Equal(100, idle.IdleMinute(0));
        Assert.Equal(100, idle.IdleMinute(MainStageConfigTable.FirstStageId));
        // The next stage must pay more than the first, but at most twice as much.
        Assert.InRange(idle.IdleMinute(MainStageConfigTable.FirstStageId + 1), 101, 200);
    }

    /// <summary>
    /// Reads all public fields by reflection, so a new id is checked without a change here; each
    /// must be a static int.
    /// </summary>
    private static IEnumerable<int> Ids(Type names) => names.GetFields().Select(field => (int)field.GetValue(null)!);
}
