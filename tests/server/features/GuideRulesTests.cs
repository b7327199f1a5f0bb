namespace Kestrune.Tests.Server;

public class GuideRulesTests : RuleTest
{
    protected override IEnumerable<IConfig> Rows => [new GuideConfig { TypeId = 1, GuideGroup = 99 }];

    [Fact]
    public async Task A_finished_or_unknown_group_starts_nothing_and_every_finish_is_answered()
    {
        await using var client = await Enter();
        Assert.Equal(99, (await client.Ask<S2CGuideStart>(Game.GuideInfoStart, new C2SGuideStart { DoingId = 99 })).DoingId);
        Assert.Equal([99], (await client.Ask<S2CGuideFinish>(Game.GuideInfoFinish, new C2SGuideFinish { FinishId = 99 })).FinishIds);

        await using var again = await Enter();
        Assert.Equal(new S2CGuideList { FinishIds = { 99 } }, again.Last<S2CGuideList>(Game.GuideInfoList));
        await again.Send(Game.GuideInfoStart, new C2SGuideStart { DoingId = 99 });
        await again.Send(Game.GuideInfoStart, new C2SGuideStart { DoingId = 7 });
        var last = await again.Ask<S2CGuideFinish>(Game.GuideInfoFinish, new C2SGuideFinish { FinishId = 7 });
        Assert.Equal(new S2CGuideFinish { FinishIds = { 99 } }, last);
        Assert.DoesNotContain(again.Codes, code => code is Game.GuideInfoStart or Game.TipsInfo);
    }
}
