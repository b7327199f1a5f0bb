/*
 * Gathers the values of all enums in the assembly of Tip whose names end in "Tip", and checks that
 * each number has a hint and that none occurs twice, even across enums.
 */
namespace Kestrune.Tests.Server;

public class TipTests
{
    [Fact]
    public void Every_tip_has_its_text()
    {
        var hints = ConfigTables.Load(ConfigPack.ReadBuilt()).Get<HintConfigTable>();
        var tips = typeof(Tip).Assembly.GetTypes()
            .Where(type => type.IsEnum && type.Name.EndsWith(nameof(Tip)))
            .SelectMany(type => Enum.GetValues(type).Cast<Enum>())
            .ToList();
        Assert.All(tips, tip => Assert.True(hints.ContainKey(Convert.ToInt32(tip)), tip.ToString()));
        Assert.Distinct(tips.Select(Convert.ToInt32));
    }
}
