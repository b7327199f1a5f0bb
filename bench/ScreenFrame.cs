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
        // Until they are at it, and all pictures are there.
        for (int i = 0; i < 1200 || Sprites.Pending > 0; i++) Draw();

        var times = new double[3600];
        for (int i = 0; i < times.Length; i++)
        {
            long start = Stopwatch.GetTimestamp();
            Draw();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        Console.WriteLine($"main screen in a full fight: {times[times.Length * 95 / 100]:F2} ms a frame, 95th percentile (budget 1; half of them {times[times.Length / 2]:F2}, {FrameRenderer.List.QuadCount} quads in {FrameRenderer.List.Batches.Count} batches)");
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
