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
    public void An_idle_minute_is_ten_common_enemies_of_the_stage()
    {
        var enemies = Tables.Get<MainStageEnemyConfigTable>();
        var common = enemies.Find(Tables.Get<MainStageConfigTable>().Find(300006, 1)!.EnemyList[0])!;
        Assert.Equal(10 * long.Parse(common.GoldAbtain), enemies.IdleMinute(300006));
        Assert.Equal(enemies.IdleMinute(MainStageConfigTable.FirstStageId), enemies.IdleMinute(0));
    }

    private static IEnumerable<int> Ids(Type names) => names.GetFields().Select(field => (int)field.GetValue(null)!);
}
