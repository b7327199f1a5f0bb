/*
 * Deals with things that arrive or end after the call that asked for them: pictures, hero figures,
 * effects and a busy flag. The tests start the work, let time pass with Play and look at what is
 * left.
 */
namespace Kestrune.Tests.Client.UI;

public class LateLoadTests : ClientTest
{
    private const string Coin = "UIAssets/Atlas/Common[common_ico_coin]", Star = "UIAssets/Atlas/Common[common_ico_star]";

    [Theory]
    [InlineData("atlas", "load")]
    [InlineData("atlas", "set")]
    [InlineData("load", "set")]
    [InlineData("icon", "set")]
    [InlineData("load", "atlas")]
    public void The_last_wish_for_a_picture_wins_and_shows(string first, string second)
    {
        // Both wishes are made in the same frame, so the first may still be loading when the
        // second comes. Its late arrival must not replace the Star, and the picture must end up
        // visible and opaque.
        var image = Make("<IconImage />").GetComponent<IconImage>()!;
        Wish(first, Coin);
        Wish(second, Star);
        Play(0.1f);
        Assert.Equal((Star, false, 255), (image.Picture, image.IsBlank, image.Color.A));

        void Wish(string way, string key)
        {
            if (way == "atlas") SpriteUtil.LoadFromAtlasAsync(image, key);
            else if (way == "load") SpriteUtil.LoadSpriteToImageAsync(image, key);
            else if (way == "icon") image.SetIconKey(key);
            else image.Picture = key;
        }
    }

    [Theory]
    [InlineData(100001)]
    [InlineData(0)]
    public void A_hero_loaded_into_a_view_is_one_that_views_draw(int heroId)
    {
        GameObject place = Make("""<Panel w="200" h="300" />""");
        SpriteUtil.LoadSpineAsync(place.Transform, ItemConfigTable.Ins.GetHeroSpinePath(heroId));
        Play(0.1f);
        // Id 0 must give a figure with a player too, and it takes the height of its place.
        FigureImage figure = Assert.Single(place.GetComponentsInChildren<FigureImage>());
        Assert.NotNull(figure.Player);
        Assert.Equal(300, figure.Rect.Height);
    }

    [Fact]
    public void An_effect_in_a_view_ends()
    {
        GameObject place = Make("<Panel />");
        SpriteUtil.LoadEffectAsync(place.Transform, "Effect/Prefab/Ui/FX_Ui_shengji01");
        Play(0.5f);
        Assert.Equal(1, place.Transform.ChildCount);
        // The effect is there after 0.5 s and has removed itself by 2.5 s.
        Play(2);
        Assert.Equal(0, place.Transform.ChildCount);
    }

    [Fact]
    public void A_lost_reply_keeps_a_manager_busy_for_two_seconds()
    {
        var busy = new BusyFlag { State = 3 };
        // After exactly 2 s the state still holds, and one frame later it is 0.
        Play(2);
        Assert.Equal(3, busy.State);
        Play(0.02f);
        Assert.Equal(0, busy.State);
    }
}
