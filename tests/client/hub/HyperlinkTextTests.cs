/*
 * Checks that tapping a link's words raises DESC_ONCLICK with the right type and id. The first
 * test lays out a text, taps the centre of each box of each link and writes down the words inside
 * it and the event that followed.
 */
namespace Kestrune.Tests.Client.Hub;

public class HyperlinkTextTests : ClientTest
{
    /// <summary>
    /// Expected are words:type:id, with type 1 for a partner and 0 for a skill. A link that wraps
    /// has a box per line, both with the same id. An id that is no number keeps its box but raises
    /// no event, hence "火:".
    /// </summary>
    [Theory]
    [InlineData("没有链接", "")]
    [InlineData("a <partner=3>猫咪</partner> b <skill=70009>火球</skill>", "猫咪:1:3 火球:0:70009")]
    [InlineData("<color=#f00>一</color>\n<size=30>二</size><skill=7><color=#ff0000>火</color></skill><partner=1>猫</partner>",
        "火:0:7 猫:1:1")]
    [InlineData("一二三四五六七八<skill=7>很长的名字</skill>", "很长:0:7 的名字:0:7")]
    [InlineData("<skill=fire>火</skill>", "火:")]
    public void A_tap_on_the_words_of_a_link_names_it(string content, string taps)
    {
        var text = Make("""<HyperlinkText w="250" h="200" wrap="true" align="start" />""").GetComponent<HyperlinkText>()!;
        text.Content = content;
        string heard = "";
        EventDispatcher.AddEventListener<RectTransform, int, int>(EventID.DESC_ONCLICK, (_, type, id) => heard += $"{type}:{id}");
        Hands.Play(0.1f);

        foreach (Box box in text.Links.SelectMany(text.BoxesOf))
        {
            var words = text.Layout.Glyphs.Where(glyph => box.Contains(text.BoxOf(glyph).Center)).Select(glyph => (char)glyph.Rune);
            heard += $" {string.Concat(words)}:";
            Tap(box.Center);
        }
        // Far below the words, near the bottom edge at -100; a link that answered here would add
        // to the text heard.
        Tap(text.BoxOf(text.Layout.Glyphs[^1]).Center with { Y = -95 });
        Assert.Equal(taps, heard.Trim());
    }

    [Fact]
    public void One_kind_of_link_can_be_read_alone()
    {
        const string Both = "<partner=3>猫</partner><skill=7>火</skill>";
        var text = Make("""<HyperlinkText w="250" h="200" />""").GetComponent<HyperlinkText>()!;
        Assert.Equal(("<partner=3>猫</partner>火", "7"), (text.GetSkillOutputText(Both), text.Links.Single().name));
        Assert.Equal(("猫<skill=7>火</skill>", "3"), (text.GetPartnerOutputText(Both), text.Links.Single().name));
    }
}
