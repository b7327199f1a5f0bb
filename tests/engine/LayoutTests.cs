/*
 * Tests where the parts of a template lie, how the canvas follows the window and where text
 * breaks. Places builds a template, plays a frame so that the layout runs, and writes each part's
 * centre and size, measured from the middle of the canvas with y upwards. LinesOf does the same
 * service for text and joins the laid out lines with "|". The texts are set in size 20, where a
 * Chinese letter is 20 wide, so a width can be counted in letters.
 */
using System.Numerics;

namespace Kestrune.Tests.Engine;

public class LayoutTests : SceneTest
{
    /// <summary>Where each named part lies on the canvas: centre and size.</summary>
    private Dictionary<string, string> Places(string template)
    {
        GameObject it = Templates.Parse(template).Instantiate(Canvas.Transform);
        Play(0.02f);
        // Only parts with a name of one letter are gathered, and a letter may be used once in a
        // template, since ToDictionary throws on a second.
        return it.GetComponentsInChildren<RectTransform>().Where(r => r.GameObject.Name.Length == 1)
            .ToDictionary(r => r.GameObject.Name, r =>
        {
            Box box = r.CanvasArea;
            return FormattableString.Invariant($"{box.Center.X:0.#},{box.Center.Y:0.#} {box.Width:0.#}x{box.Height:0.#}");
        });
    }

    /// <summary>
    /// Margins run left, top, right, bottom: in 200 by 100 the first part spans x from -90 to 70
    /// and y from -10 to 30. In the last case the pivot doesn't shift the part, which still touches
    /// the left edge: -100 + 20 = -80.
    /// </summary>
    [Theory]
    [InlineData("""<Panel w="200" h="100"><Panel name="a" at="fill" margin="10 20 30 40" /></Panel>""", "-10,10 160x40")]
    [InlineData("""<Panel w="200" h="100"><Panel name="a" at="topright" w="20" h="10" x="-5" y="-5" /></Panel>""", "85,40 20x10")]
    [InlineData("""<Panel w="200" h="100"><Panel name="a" at="bottomfill" h="10" margin="5" y="3" /></Panel>""", "0,-42 190x10")]
    [InlineData("""<Panel w="200" h="100"><Panel name="a" at="left" w="40" h="10" pivot="0.5" /></Panel>""", "-80,0 40x10")]
    public void A_part_lies_where_its_template_says(string template, string expected) => Assert.Equal(expected, Places(template)["a"]);

    [Fact]
    public void Rows_and_columns_share_what_is_left_and_skip_what_is_hidden()
    {
        var places = Places("""
            <Row w="400" h="100" gap="10" padding="10" align="Stretch">
              <Panel name="a" w="50" /><Panel name="x" w="99" active="false" /><Panel name="b" grow="1" /><Panel name="c" grow="2" />
            </Row>
            """);
        Assert.Equal("-165,0 50x80", places["a"]);
        // Of 400, the padding takes 20, two gaps 20 and the first part 50; the 310 left are shared
        // one to two, 103.3 and 206.7. The hidden part takes neither width nor a gap.
        Assert.Equal("-78.3,0 103.3x80", places["b"]);
        Assert.Equal("86.7,0 206.7x80", places["c"]);
    }

    [Fact]
    public void Nested_content_sets_the_size_from_the_inside_out()
    {
        // A text that wraps knows its height only when the column has given it a width.
        var places = Places("""
            <Column name="p" w="200" fit="height" gap="10" padding="10" align="Stretch">
              <Text name="t" text="攻击提升百分之十并且生命提升百分之五" size="20" FontSize="20" wrap="true" fit="height" />
              <Row name="r" fit="height"><Panel w="40" h="30" /></Row>
              <Grid name="g" cell="80 20" gap="5" fit="height"><Panel /><Panel /><Panel /></Grid>
            </Column>
            """.Replace(" size=\"20\"", ""));
        float Height(string part) => float.Parse(places[part].Split('x')[1], System.Globalization.CultureInfo.InvariantCulture);
        // Eighteen letters need 360, and the column leaves 180 inside its padding, so the text
        // takes two lines.
        Assert.InRange(Height("t"), 45, 55);
        Assert.Equal(30, Height("r"));
        // Two cells of 80 and a gap fit into 180, a third doesn't, so there are two rows: 20 + 5 +
        // 20.
        Assert.Equal(45, Height("g"));
        // The 40 are the padding above and below and the two gaps.
        Assert.Equal(40 + Height("t") + 30 + 45, Height("p"), 0.5f);
    }

    [Fact]
    public void A_taller_window_reaches_all_that_is_stretched_and_a_wider_one_gets_bars()
    {
        GameObject it = Templates.Parse("""<Panel at="fill"><Panel at="fill"><Column at="fill"><Panel name="a" grow="1" /></Column></Panel></Panel>""")
            .Instantiate(Canvas.Transform);
        Play(0.02f);
        Assert.Equal(1280, it.Transform.Find("a")!.GameObject.Rect.Height, 0.1f);
        Screen.Resize(360, 800);
        Play(0.02f);
        // The canvas stays 720 wide, so a window of 360 by 800 is doubled to a height of 1600.
        Assert.Equal(1600, it.Transform.Find("a")!.GameObject.Rect.Height, 0.1f);

        Screen.Resize(1920, 1080);
        Assert.Equal(1280, Screen.Height);
        Assert.True(Screen.FromWindow(new Vector2(960, 540)).Length() < 1);
        // A wide window keeps the height of 1280 and shows the canvas in 1080 * 720 / 1280 = 607.5
        // of its width, with the middle still at zero.
        Assert.Equal(607.5f, Screen.Viewport.Width, 0.5f);
        Screen.Resize(720, 1280);
    }

    /// <summary>Broken after each "|".</summary>
    [Theory]
    [InlineData(4, "攻击力提升", "攻击力提|升")]
    [InlineData(4, "攻击提升。", "攻击提|升。")]         // no line starts with a full stop
    [InlineData(4, "你获得《剑》", "你获得|《剑》")]      // or ends with an opening mark
    [InlineData(4, "攻击，100点", "攻击，|100点")]       // a number stays whole
    [InlineData(4, "hero power", "hero |power")]
    [InlineData(2, "abcdefgh", "abc|def|gh")]            // unless the line is shorter than the word
    [InlineData(4, "一\n二三", "一|二三")]
    [InlineData(4, "<color=#ff0000>攻击力</color><b>提升</b>", "攻击力提|升")]
    [InlineData(9, "1 < 2 <未知>", "1 < 2 <未知>")]       // what is no mark is text
    public void Lines_break_where_a_reader_expects_it(float width, string text, string expected)
    {
        var layout = new TextLayout();
        // The width counts letters of size 20. With room for four, a full stop in fifth place
        // would begin the next line, so the letter before it goes down as well.
        layout.Set(text, new TextStyle(20, Color.White, false), rich: true, width * 20);
        Assert.Equal(expected, LinesOf(layout));
    }

    [Theory]
    [InlineData("进度还没有完成，是否继续？", "进度还没有完成，|是否继续？")]
    [InlineData("好，一二三四五六七八九十", "好，一二三四|五六七八九十")]          // a clause longer than a line
    [InlineData("一二三四，五六七八九，十一二三", "一二三四，五六七|八九，十一二三")] // three clauses would take three lines
    public void Centred_lines_end_with_their_clauses_or_are_equally_long(string words, string expected)
    {
        var text = Templates.Parse("""<Text w="180" h="100" FontSize="20" wrap="true" />""")
            .Instantiate(Canvas.Transform).GetComponent<Text>()!;
        // Nine letters fit a line. The last text has clauses of 5, 6 and 4 letters, no two of
        // which fit together, so its 15 letters are split 8 and 7 instead.
        text.Content = words;
        Assert.Equal(expected, LinesOf(text.Layout));
    }

    [Theory]
    [InlineData('战')]
    [InlineData('א')]  // the game's own face has no Hebrew
    public void Every_letter_has_a_font_that_can_write_it(int letter)
    {
        // A letter that the usual face lacks must come with another face that has it.
        using var font = new SkiaSharp.SKFont(Fonts.FaceOf(letter, bold: false));
        Assert.True(font.ContainsGlyph(letter));
    }

    /// <summary>
    /// Glyphs hold only what is drawn, so marks and line ends don't appear here. Rune is a code
    /// point, which may need two chars.
    /// </summary>
    private static string LinesOf(TextLayout layout) => string.Join('|', layout.Glyphs.GroupBy(glyph => glyph.Line)
        .Select(line => string.Concat(line.Select(glyph => char.ConvertFromUtf32(glyph.Rune)))));
}
