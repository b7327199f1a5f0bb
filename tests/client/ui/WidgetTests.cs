/*
 * Builds widgets from short markup and checks what they show, where they lie and how they react.
 * Make creates the node, and Play advances time so that layouts, picture loads and animations can
 * take effect before the asserts. Sizes and positions are read in canvas units with the origin in
 * the middle of the canvas. The last tests cover helpers for grey images, description texts and
 * pooled effects.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.UI;

public class WidgetTests : ClientTest
{
    [Fact]
    public void Every_shared_widget_can_be_made()
    {
        // Each file name serves as the tag, so a new widget file is covered without a change here.
        foreach (string file in Directory.EnumerateFiles(Path.Combine(Templates.Folder, "Widgets"), "*.xml"))
            Assert.NotNull(Make($"<{Path.GetFileNameWithoutExtension(file)} />"));
        Play(0.1f);
    }

    [Fact]
    public void An_emptied_icon_does_not_show_the_old_picture_later()
    {
        var icon = Make("<IconImage />").GetComponent<IconImage>()!;
        icon.SetIconKey("UIAssets/Atlas/Common[common_ico_coin]");
        // Empties the icon while the first picture is still loading; that load must not fill it
        // when it ends.
        icon.SetIconKey("");
        Play(0.1f);
        Assert.True(icon.IsBlank);

        icon.SetIconKey("UIAssets/Atlas/Common[common_ico_coin]");
        // The later key wins over the one still loading, and setNative gives the icon the
        // picture's own width, 64.
        icon.SetIconKey("UIAssets/Atlas/Common[common_ico_star]", setNative: true);
        Play(0.1f);
        Assert.Equal((false, "UIAssets/Atlas/Common[common_ico_star]", 64f), (icon.IsBlank, icon.Picture, icon.Rect.Width));
    }

    [Fact]
    public void A_picture_that_was_shown_before_does_not_blink_and_outdoes_one_that_still_loads()
    {
        const string Coin = "UIAssets/Atlas/Common[common_ico_coin]", NeverRead = "Effect/star?star=#010203";
        var icon = Make("<Image />").GetComponent<Image>()!;
        icon.Show(Coin);
        Play(0.1f);
        // This key has not been loaded before, so the image is blank until it arrives. Coin is
        // known already and shows at once, and the late picture must not replace it.
        icon.Show(NeverRead);
        Assert.True(icon.IsBlank);

        icon.Show(Coin);
        Assert.False(icon.IsBlank);
        Play(0.1f);
        Assert.Equal(Coin, icon.Picture);
    }

    /// <summary>
    /// The bar is 300 wide: 0.5 gives 150, and 1.5 is held at 300. 0.001 would give 0.3 but is
    /// raised to the least width of 10, while exactly 0 stays 0.
    /// </summary>
    [Theory]
    [InlineData(0.001f, 10)]
    [InlineData(0, 0)]
    [InlineData(0.5f, 150)]
    [InlineData(1.5f, 300)]
    public void A_bar_has_a_least_width(float value, float width)
    {
        // The parent gets its width from a layout, after the bar woke.
        GameObject row =
            Make("""<Row w="300"><Panel grow="1" h="20"><Image name="Bar" at="fill" with="ImageProgress" /></Panel></Row>""");
        var bar = row.Transform.Find("Bar")!.GetComponent<ImageProgress>()!;
        bar.FillAmount = value;
        Play(0.04f);
        Assert.Equal(width, bar.Rect.Width);
    }

    [Fact]
    public void A_flexible_grid_of_five_has_three_columns()
    {
        GameObject grid = Make("""
            <FlexibleGridLayout w="320" h="200" spacing="10 10">
              <Panel /><Panel /><Panel /><Panel /><Panel />
            </FlexibleGridLayout>
            """);
        Play(0.02f);
        // Five cells make three columns and two rows. A column is (320 - 2 * 10) / 3 = 100 wide,
        // and the fifth cell stands in the second one, so its left edge is -160 + 110 = -50.
        Box last = ((RectTransform)grid.Transform.GetChild(4)).CanvasArea;
        Assert.Equal((-50f, 100f), (last.X, last.Width));
    }

    [Fact]
    public void A_list_brings_an_item_to_its_middle()
    {
        GameObject list = Make("""<List w="300" h="400" with="ScrollViewNevigation" gap="0" padding="0" />""");
        Transform content = list.Transform.Find("Content")!;
        for (int i = 0; i < 10; i++) Templates.Parse("""<Panel h="100" />""").Instantiate(content);
        Play(0.02f);
        bool there = false;
        // Item 5 spans 500 to 600 in a content of 1000, so its middle, 550, reaches the middle of
        // the 400 high view at a scroll of 350. That is inside the range of 0 to 600, so no end of
        // the list holds it back.
        list.GetComponent<ScrollViewNevigation>()!.Nevigate((RectTransform)content.GetChild(5), () => there = true);
        Play(0.4f);
        Assert.True(there);
        Assert.Equal(0, ((RectTransform)content.GetChild(5)).CanvasArea.Center.Y, 0.5f);
    }

    /// <summary>
    /// The fields are filled from the nodes of the same names in the markup below.
    /// </summary>
    public sealed class Entry : UIParts
    {
        public Text NameTxt = null!;
        public FlagButton? BuyBtn;
    }

    [Fact]
    public void Rows_are_copied_used_again_and_hidden()
    {
        // Must come before Make, which has to find the type that with="Entry" names.
        NodeTypes.AddAssembly(typeof(Entry).Assembly);
        GameObject list = Make("""
            <Column>
              <Panel />
              <Panel with="Entry" active="false"><Text name="NameTxt" /><TextButton name="BuyBtn" /></Panel>
            </Column>
            """);
        var first = list.Transform.GetChild(1).GetComponent<Entry>()!;
        var bought = new List<string>();
        // The first row is the pattern for the others. SetListener replaces the handler of the
        // earlier use, so a row that is used again reports its present name alone.
        void Show(params string[] names) => first.ShowRows(names, (row, name) =>
        {
            row.NameTxt.Content = name;
            row.BuyBtn!.onClick.SetListener((_, _) => bought.Add(name));
        });
        // Hidden rows are left out of the search, so this gives the visible names in order.
        string Seen() => string.Concat(list.GetComponentsInChildren<Entry>().Select(row => row.NameTxt.Content));

        Show("a", "b", "c");
        Assert.Equal("abc", Seen());
        Show("d");
        Assert.Equal("d", Seen());
        Show("e", "f");
        // One plain panel and the three rows made for "a", "b" and "c" make four children; later
        // calls hide or reuse rows and add none.
        Assert.Equal(("ef", 4), (Seen(), list.Transform.ChildCount));
        list.Transform.GetChild(2).GetComponent<Entry>()!.BuyBtn!.onClick.Invoke("", list);
        Assert.Equal(["f"], bought);
        Show();
        Assert.Equal("", Seen());
    }

    [Fact]
    public void A_drop_down_opens_and_takes_the_tapped_option()
    {
        var it = Make("""<DropDown options="一,二,三" />""").GetComponent<Dropdown>()!;
        // Starts at -1, which is no option's index, so a change that is not heard cannot pass for
        // one.
        int heard = -1;
        it.onValueChanged.AddListener(value => heard = value);
        Tap(it);
        Play(0.3f);
        var options = Canvas.GameObject.GetComponentsInChildren<Text>().Where(t => t.Content == "三").ToList();
        // Single also proves that the open list holds the option's text just once; its index
        // counts from 0, so the third option is 2.
        Tap(Assert.Single(options));
        Assert.Equal((2, "三"), (heard, it.Transform.Find("Label")!.GetComponent<Text>()!.Content));
        Assert.Null(SceneTree.Find("Dropdown List"));
    }

    [Fact]
    public void Grey_comes_off_images_and_spares_what_is_excluded()
    {
        GameObject button = Make("""<TextButton text="a" />""");
        var text = button.Transform.Find("Text")!.GetComponent<Text>()!;
        // The names in the list are left out, so the image turns grey and the text does not. The
        // second call has no list and greys both, after which the revert with false restores the
        // image alone.
        UIUtil.ChangeUIToGray(button.Transform, ["Text"]);
        Assert.Equal((true, false), (button.GetComponent<Image>()!.IsGrey(), text.IsGrey()));
        UIUtil.ChangeUIToGray(button.Transform);
        SpriteUtil.RevertFromGrayImage(button, false);
        Assert.Equal((false, true), (button.GetComponent<Image>()!.IsGrey(), text.IsGrey()));
    }

    /// <summary>
    /// The first number in a tag picks the form and the second the argument: form 0 divides by
    /// 10000, form 1 by 100, and form 2 leaves the value. 987654321 becomes 987654336 in single
    /// precision, and a ten-thousandth of that is written 98765.44. An unknown form or an
    /// unfinished tag stays as text, and an argument that is not there reads as 0.
    /// </summary>
    [Theory]
    [InlineData("<param=0_0_______>", "0.15")]
    [InlineData("<param=1_0_______> <param=2_0_______>", "15 1500")]
    [InlineData("a<param=0_1_______>b<param=1_1_______>", "a0.2468b24.68")]
    [InlineData("<param=0_2_______>", "98765.44")]
    [InlineData("<param=5_0_______><param=2_0_______>", "<param=5_0_______>1500")]
    [InlineData("<param=1_7_______>", "0")]
    [InlineData("<param=", "<param=")]
    public void Descriptions_take_numbers(string text, string filled) =>
        Assert.Equal(filled, UIUtil.ParserDescription(text, 1500, 2468, 987654321));

    /// <summary>
    /// Here the tag holds only the argument's index, and one past the end leaves nothing behind.
    /// </summary>
    [Theory]
    [InlineData("<param=0_______>级", "七级")]
    [InlineData("<param=1_______><param=8_______>级", "级")]
    public void Descriptions_take_texts(string text, string filled) => Assert.Equal(filled, UIUtil.ParserDescription(text, "七"));

    [Fact]
    public void Effects_return_to_a_pool_of_ten_and_every_load_is_a_step()
    {
        // Both calls return how many steps they will report, so the callbacks together must reach
        // exactly that sum.
        int steps = 0, expected = SpriteUtil.PrecacheItem(() => steps++) + SpriteUtil.PrecacheUIGameObject(() => steps++);
        Play(0.1f);
        Assert.Equal(expected, steps);

        string key = SpriteUtil.GetFrameEffectByItemGrade(4);
        Assert.Null(SpriteUtil.GenerateItemEffect(SpriteUtil.GetFrameEffectByItemGrade(3), Canvas.Transform, default, 1, -1));
        var effects = Enumerable.Range(0, 11)
            .Select(_ => SpriteUtil.GenerateItemEffect(key, Canvas.Transform, Vector3.Zero, 1, 0)!).ToList();
        effects.ForEach(SpriteUtil.ReplyItemEffect);
        // Eleven effects are given back and the pool keeps ten, so the last one is destroyed. The
        // next request gets the one that was returned first.
        Assert.False(effects[10].Exists());
        Assert.Same(effects[0], SpriteUtil.GenerateItemEffect(key, Canvas.Transform, Vector3.Zero, 1, 0));
    }
}
