/*
 * Checks drawing by the DrawList of a collected frame, its corners, batches and clips, rather than
 * by pixels. A test puts parts on the canvas, collects a frame and compares what the list holds.
 * The SeeingDevice is made with each test's object and disposed with it.
 */
using System.Numerics;

namespace Kestrune.Tests.Engine;

public sealed class DrawingTests : SceneTest, IDisposable
{
    private readonly SeeingDevice _device = new();

    public void Dispose() => _device.Dispose();

    /// <summary>
    /// Each quad has four corners. Vertices can be longer than the frame needs, so what lies beyond
    /// the last quad is cut off.
    /// </summary>
    private static IEnumerable<Vertex> Corners(DrawList frame) => frame.Vertices.Take(frame.QuadCount * 4);

    /// <summary>The page that shows all that the engine draws.</summary>
    [Fact]
    public void A_full_page_takes_few_draw_calls_and_costs_no_memory_once_it_stands()
    {
        GameObject page = Templates.Read("Samples/EngineSample").Instantiate(Canvas.Transform);
        Play(0.04f);
        DrawList frame = SeeingDevice.Collect();
        Assert.InRange(frame.QuadCount, 200, 2000);
        Assert.InRange(frame.Batches.Count, 2, 12);
        Assert.Contains(Corners(frame), corner => corner.Look == Look.Greyed);

        Box window = page.Transform.Find("Peephole")!.GameObject.Rect.CanvasArea;
        // The part that clips its content must reach the list as the clip of a batch, in canvas
        // units.
        Assert.Contains(frame.Batches, batch => batch.Clip == window);

        // The first hundred rounds let buffers and caches grow to their size. After that a frame
        // of an unchanged page must allocate not a single byte on this thread.
        for (int i = 0; i < 100; i++) FrameRenderer.Collect();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 10; i++) FrameRenderer.Collect();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    /// <summary>
    /// The picture is 100 by 100 around the middle, and the fill is named for the side it grows
    /// towards: a quarter to the left covers x from 25 to 50. Clockwise begins at the top, so a
    /// quarter is the upper right one.
    /// </summary>
    [Theory]
    [InlineData("fill=\"right\" fillAmount=\"0.25\"", "-50,-50 25x100")]
    [InlineData("fill=\"left\" fillAmount=\"0.25\"", "25,-50 25x100")]
    [InlineData("fill=\"up\" fillAmount=\"0.5\"", "-50,-50 100x50")]
    [InlineData("fill=\"down\" fillAmount=\"0.5\"", "-50,0 100x50")]
    [InlineData("fill=\"clockwise\" fillAmount=\"0.25\"", "0,0 50x50")]
    [InlineData("fill=\"right\" fillAmount=\"0\"", "nothing")]
    [InlineData("color=\"#ffffff00\"", "nothing")]
    [InlineData("picture=\"no/such\"", "nothing")]
    public void A_filled_picture_shows_its_part(string settings, string expected)
    {
        Templates.Parse($"<Image {settings} />").Instantiate(Canvas.Transform);
        Vector2[] corners = [.. Corners(SeeingDevice.Collect()).Select(corner => corner.Position)];
        string seen = "nothing";
        if (corners.Length > 0)
        {
            Vector2 min = corners.Aggregate(Vector2.Min), size = corners.Aggregate(Vector2.Max) - min;
            // Adding 0f turns a negative zero, which rounding can leave, into a plain one; it
            // would be written as "-0" otherwise.
            seen = $"{MathF.Round(min.X) + 0f},{MathF.Round(min.Y) + 0f} {MathF.Round(size.X)}x{MathF.Round(size.Y)}";
        }
        Assert.Equal(expected, seen);
    }

    [Fact]
    public void Buttons_of_all_colours_turn_the_same_grey()
    {
        Vertex[] Drawn(string settings)
        {
            GameObject button = Templates.Parse($"<Image {settings} />").Instantiate(Canvas.Transform);
            Vertex[] corners = [.. Corners(SeeingDevice.Collect())];
            // Hidden once it is collected, so that the next call sees only its own button.
            button.SetActive(false);
            return corners;
        }
        Vertex[] grey = Drawn("style='btn-grey'");
        Assert.NotEqual(grey, Drawn("style='btn-gold'"));
        Assert.Equal(grey, Drawn("style='btn-gold' look='grey'"));
        Assert.Equal(grey, Drawn("style='btn-purple' look='grey'"));
    }

    [Fact]
    public void One_that_fails_to_draw_leaves_the_others_on_the_screen()
    {
        ExpectError("on purpose");
        var broken = GameObject.NewRect("broken", Canvas.Transform).AddComponent<Broken>();
        // Stands after the broken one, so its single quad shows that collecting went on past the
        // exception.
        Templates.Parse("<Image />").Instantiate(Canvas.Transform);
        Assert.Equal(1, SeeingDevice.Collect().QuadCount);
        // The failed part is switched off.
        Assert.False(broken.Enabled);
    }

    private sealed class Broken : Graphic
    {
        protected override void Draw(DrawList list, float alpha) => throw new InvalidOperationException("on purpose");
    }

    [Fact]
    public void Letters_are_drawn_anew_only_when_the_window_has_come_to_rest()
    {
        Templates.Parse("""<Text text="勇者" />""").Instantiate(Canvas.Transform);
        // The width that the letters take up in their texture. The first half collects a frame,
        // and the second reads the same list without collecting again.
        float Width() =>
            Corners(SeeingDevice.Collect()).Max(corner => corner.Uv.X) - Corners(FrameRenderer.List).Min(corner => corner.Uv.X);
        float small = Width();
        Screen.Resize(1440, 2560, isMoving: true);
        // While the window is moving, the letters made for the old size stay in use; only the
        // second call, at rest, makes them for the new one.
        Assert.Equal(small, Width());
        Screen.Resize(1440, 2560);
        Assert.NotEqual(small, Width());
    }
}
