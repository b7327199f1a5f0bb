/*
 * Times the filling of 20,000 turned quads in two ways over 200 rounds and judges the ratio of the
 * medians. Each round fills our DrawList, then the library's batch with the same positions, angles
 * and tints. The window comes first, because batch and texture need its graphics context.
 */
using System.Numerics;
using Kestrune.Engine;
using Raylib_cs;
using Color = Kestrune.Engine.Color;

namespace Kestrune.Bench;

/// <summary>Turned, tinted quads into our list, against the same ones drawn by the drawing library.</summary>
internal static class QuadSpeed
{
    private const int Count = 20_000, Rounds = 200;

    public static unsafe void Run()
    {
        using var window = new Window("bench", hidden: true, 720, 1280);
        // Room for all of them, so that only the filling is measured and no drawing.
        RenderBatch batch = Rlgl.LoadRenderBatch(1, Count + 1);
        // The library keeps this address, so the batch must stay a local that no lambda captures,
        // and be deactivated before it is unloaded.
        Rlgl.SetRenderBatchActive(&batch);
        Raylib_cs.Image white = Raylib.GenImageColor(64, 64, Raylib_cs.Color.White);
        Texture2D texture = Raylib.LoadTextureFromImage(white);

        var list = new DrawList();
        var region = new TextureRegion(1, 0, 0, 1, 1);
        var ours = new double[Rounds];
        var theirs = new double[Rounds];
        for (int round = 0; round < Rounds; round++)
        {
            ours[round] = Watch.Time(() =>
            {
                list.Clear();
                for (int i = 0; i < Count; i++)
                {
                    (float sin, float cos) = MathF.SinCos(i * 0.01f);
                    list.Quad(new Matrix3x2(cos, sin, -sin, cos, i % 700, i % 1200), new Box(-16, -16, 32, 32), region, new Color((byte)i, 200, 100));
                }
            });
            theirs[round] = Watch.Time(() =>
            {
                // Degrees here, sine and cosine above: 0.01 radians are about 0.573 degrees. The
                // origin (16, 16) is the middle of the quad, as in the box from -16.
                for (int i = 0; i < Count; i++)
                    Raylib.DrawTexturePro(texture, new Rectangle(0, 0, 64, 64), new Rectangle(i % 700, i % 1200, 32, 32), new Vector2(16, 16), i * 0.573f, new Raylib_cs.Color((byte)i, (byte)200, (byte)100, (byte)255));
            });
            // Empties the batch outside the clock; otherwise the next round would run out of room
            // and draw while it is timed.
            Rlgl.DrawRenderBatchActive();
        }
        Rlgl.SetRenderBatchActive(null);
        Rlgl.UnloadRenderBatch(batch);
        Budget.AtMost(0.33, "times", "filling turned quads, against the drawing library", ours.Median() / theirs.Median(),
            $"{ours.Median():F2} ms for {Count}");
    }
}
