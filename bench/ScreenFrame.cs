using System.Diagnostics;
using Kestrune.Engine;

namespace Kestrune.Bench;

/// <summary>A frame of the main screen over the fullest fight: everything updated and all buffers filled, on one core.</summary>
internal static class ScreenFrame
{
    private const float Frame = 1 / 60f;

    public static void Run()
    {
        Textures.Use(new Blackboard());
        Screen.Resize(720, 1280);
        Crowd.Begin();
        // Until they are at it, all pictures are there, and the runtime has compiled the code as it has after seconds of play.
        var warming = Stopwatch.StartNew();
        for (int i = 0; i < 1200 || Sprites.Pending > 0 || warming.Elapsed.TotalSeconds < 5; i++) Draw();

        var times = new double[3600];
        (int quads, int batches) = (0, 0);
        for (int i = 0; i < times.Length; i++)
        {
            long start = Stopwatch.GetTimestamp();
            Draw();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            (quads, batches) = (Math.Max(quads, FrameRenderer.List.QuadCount), Math.Max(batches, FrameRenderer.List.Batches.Count));
        }
        Array.Sort(times);
        Console.WriteLine($"main screen in a full fight: {times[times.Length * 95 / 100]:F2} ms a frame, 95th percentile "
            + $"(budget 1; half of them {times[times.Length / 2]:F2}, at most {quads} quads in {batches} batches)");
        Textures.Use(new NoDrawDevice());
    }

    private static void Draw()
    {
        MainLoop.Step(Frame);
        FrameRenderer.Present();
        MainLoop.EndFrame();
    }

    /// <summary>Takes every picture and shows none.</summary>
    private sealed class Blackboard : IDrawDevice
    {
        private int _textures;
        public bool IsVisible => true;
        public int CreateTexture(int width, int height) => ++_textures;
        public void UpdateTexture(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels) { }
        public void FreeTexture(int texture) { }
        public void Draw(DrawList frame) { }
    }
}
