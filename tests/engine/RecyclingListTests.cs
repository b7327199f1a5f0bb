/*
 * Checks which row of a RecyclingList lies at a given height by hit-testing the canvas. Show fills
 * the list with rows named by their index, and RowAt reads that name back, or null where the list
 * alone is hit.
 */
using System.Numerics;

namespace Kestrune.Tests.Engine;

public class RecyclingListTests : SceneTest
{
    private const string Element = """
        <ScrollView w="300" h="400" with="RecyclingList" gap="10">
          <Panel name="Content" at="topfill"><HitArea at="topfill" h="90" /></Panel>
        </ScrollView>
        """;

    [Fact]
    public void A_thousand_rows_need_a_handful_of_objects()
    {
        RecyclingList list = Show(1000);
        Assert.Equal("0", RowAt(190));
        list.ScrollTo(500);
        // Rows repeat every 100 units (90 high, gap 10) in a view from 200 to -200. With row 500
        // centred, 499 covers 145 to 55 and 502 begins at -155.
        Assert.Equal(("499", "500", "502"), (RowAt(100), RowAt(0), RowAt(-190)));

        PointerInput.Scroll(Vector2.Zero, -10);
        Play(2);
        Assert.Equal("511", RowAt(0));
        Assert.Equal(5, list.GetComponent<ScrollView>()!.Content.ChildCount);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void A_list_that_shrinks_hides_what_is_left_over(int count)
    {
        RecyclingList list = Show(50);
        list.ScrollTo(40);
        list.Show(count, Name);
        Play(2);
        // Row 1 covers 100 to 10, so -50 would fall on row 2, which neither count has.
        Assert.Equal((count > 1 ? "1" : null, null), (RowAt(50), RowAt(-50)));
    }

    private RecyclingList Show(int count)
    {
        var list = Templates.Parse(Element).Instantiate(Canvas.Transform).GetComponent<RecyclingList>()!;
        list.Show(count, Name);
        Play(0.1f);
        return list;
    }

    private static void Name(int index, GameObject row) => row.Name = $"{index}";

    /// <summary>The list itself is always hit, behind its rows.</summary>
    private static string? RowAt(float y) => PointerInput.HitTestAll(new Vector2(0, y)) is [var row, _] ? row.Name : null;
}
