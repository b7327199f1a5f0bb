/*
 * Checks the layered health bar on its own, without a game: a bar of ten layers is built, filled,
 * lowered once and read after a given time.
 */
namespace Kestrune.Tests.Client;

public class OverlapHpBarTests : ClientTest
{
    /// <summary>
    /// Each layer holds 1000 of the 10000 points. So 4200 ends in the fifth layer with 0.2 of it
    /// filled.
    /// </summary>
    [Theory]
    [InlineData(9500, 0.3f, "10", 0.5f)]
    [InlineData(4200, 0.25f, "8", 0.2f)]  // still on its way down
    [InlineData(4200, 1, "5", 0.2f)]
    [InlineData(3000, 1, "3", 0)]         // a boundary fills only the layer that was shown
    [InlineData(10000, 1, "10", 1)]
    [InlineData(-5, 2, "1", 0)]
    public void A_full_bar_drains_layer_by_layer(int health, float seconds, string layer, float fill)
    {
        var bar = Make("""
            <Panel with="OverlapHpBar">
              <Image name="belowImg" /><Image name="flashImg" /><Image name="hpImg" /><Text name="overlayTxt" />
            </Panel>
            """).GetComponent<OverlapHpBar>()!;
        bar.InitBar(10000, 10000, 10);
        Play(0.3f);
        bar.SetCurHp(health);
        Play(seconds);
        Assert.Equal((layer, fill), (bar.overlayTxt.Content, bar.hpImg.FillAmount));
    }
}
