using Kestrune.Driver;
using Kestrune.Engine;

namespace Kestrune.Bench;

/// <summary>What our own work in one frame costs: all of it up to the filled buffers, with the pixels sent to the device.</summary>
internal readonly record struct DrawnFrame(double Milliseconds, long Bytes)
{
    public const int Rate = 60;

    /// <param name="tap">What the player does in this frame.</param>
    public static DrawnFrame Play(GameDriver game, Action? tap = null)
    {
        game.BeginFrame(1f / Rate);
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        double start = Watch.Milliseconds;
        if (tap != null) MainLoop.Post(tap);
        MainLoop.Step(1f / Rate);
        Garbage.CollectInSpareTime();
        Textures.PrepareInSpareTime();
        FrameRenderer.Collect(MainLoop.IsLate);
        MainLoop.EndFrame();
        return new DrawnFrame(Watch.Milliseconds - start, GC.GetAllocatedBytesForCurrentThread() - bytes);
    }
}
