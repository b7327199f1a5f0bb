using Kestrune.Data;
using Kestrune.Server;

namespace Kestrune.Tests.Server;

public class TipTests
{
    [Fact]
    public void Every_tip_has_its_text()
    {
        var hints = ConfigTables.Load(ConfigPack.ReadBuilt()).Get<HintConfigTable>();
        Assert.All(Enum.GetValues<Tip>(), tip => Assert.True(hints.ContainKey((int)tip), tip.ToString()));
    }
}
