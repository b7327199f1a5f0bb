/*
 * Covers small components that change a rectangle, a picture's frame or a position over time. Each
 * test attaches one through markup, lets some time pass and compares exact numbers.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.UI;

public class DecorationTests : ClientTest
{
    /// <summary>
    /// The width counts the interval once per child, 2 * 100 + 2 * 10 = 220, the height just
    /// between them, 2 * 100 + 10 = 210. The bold tags add nothing to the text's width.
    /// </summary>
    [Theory]
    [InlineData("""<Panel with="AutoCalculateSize" calculateType="Width" interval="10"><Panel /><Panel /></Panel>""", 220, 100)]
    [InlineData("""<Panel with="AutoCalculateSize" interval="10"><Panel /><Panel /></Panel>""", 100, 210)]
    [InlineData("""<Text with="TextSize" h="40" text="&lt;b&gt;ab&lt;/b&gt;" />""", 30, 40)]
    public void Some_rectangles_take_the_size_of_what_they_hold(string element, float width, float height)
    {
        GameObject it = Make(element);
        Play(0.1f);
        Assert.Equal(new Vector2(width, height), it.Rect.Size);
    }

    [Fact]
    public void A_flip_book_rests_on_its_last_frame()
    {
        GameObject book = Make("""<RawImage with="FrameAnimation" m_Row="4" speed="4" />""");
        var image = book.GetComponent<RawImage>()!;
        book.GetComponent<FrameAnimation>()!.ShowEffect();
        // At four frames a second, 0.34 s reaches frame 1. The eight frames are over after 2 s.
        Play(0.34f);
        Assert.Equal(new Vector2(0.25f, 0.5f), image.UvPosition);
        Play(2);
        Assert.Equal(new Vector2(0.75f, 0), image.UvPosition);
    }

    [Fact]
    public void An_arrow_hidden_in_mid_air_does_not_climb()
    {
        GameObject arrow = Make("""<Panel with="ArrowAnimation" y="20" />""");
        arrow.SetActive(false);
        // If hiding kept the offset, the rounds would end at 25, 30 and 35.
        for (int i = 0; i < 3; i++)
        {
            arrow.SetActive(true);
            Play(0.36f);
            Assert.Equal(25, arrow.Transform.LocalPosition.Y);
            arrow.SetActive(false);
        }
    }
}
