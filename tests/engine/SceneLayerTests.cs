/*
 * Places two SceneLayer copies around a camera, collects the frame through SeeingDevice and
 * inspects the quads' corners. Sorted from left to right, the quads must span the 720-wide screen,
 * touch each other, and continue the picture where the previous one stopped. The device is created
 * with the test object, because pictures have to be loaded before their quads can be measured.
 */
using System.Numerics;

namespace Kestrune.Tests.Engine;

public sealed class SceneLayerTests : SceneTest, IDisposable
{
    private const float Stretch = 16.88f;
    private readonly SeeingDevice _device = new();

    public void Dispose() => _device.Dispose();

    /// <summary>Two copies of a place leap-frog under the camera: wherever it is, the picture must go on without a seam.</summary>
    [Theory]
    [InlineData(1, 0.6f)]
    [InlineData(1, 8.44f)]      // where one copy ends and the other begins
    [InlineData(1, 25.3f)]
    [InlineData(1, -3)]
    [InlineData(0.2f, 8.5f)]
    [InlineData(0.2f, 5000)]    // a long walk
    [InlineData(0, 42.2f)]
    [InlineData(1.25f, 59)]
    public void Neighbours_show_one_endless_picture(float parallax, float camera)
    {
        Camera eye = new GameObject("camera").AddComponent<Camera>();
        eye.Transform.LocalPosition = new Vector3(camera, 0, -10);
        // The copies stand on the multiples of Stretch on either side of the camera: at -3 these
        // are cells -1 and 0, at 42.2 cells 2 and 3.
        foreach (float cell in (float[])[MathF.Floor(camera / Stretch), MathF.Ceiling(camera / Stretch)])
        {
            var layer = new GameObject("layer").AddComponent<SceneLayer>();
            layer.Transform.LocalPosition = new Vector3(cell * Stretch, 0, 0);
            layer.Picture = "Scenes/Meadow/near";
            layer.Parallax = parallax;
        }

        DrawList frame = SeeingDevice.Collect();
        var parts = Enumerable.Range(0, frame.QuadCount)
            .Select(quad => (Left: frame.Vertices[quad * 4], Right: frame.Vertices[quad * 4 + 1]))
            .OrderBy(part => part.Left.Position.X).ToList();

        TextureRegion picture = Sprites.Find("Scenes/Meadow/near")!.Region(100 / SceneLayer.PictureUnits);
        Assert.Equal(-360, parts[0].Left.Position.X, 0.1f);
        Assert.Equal(360, parts[^1].Right.Position.X, 0.1f);
        foreach (var (before, after) in parts.Zip(parts.Skip(1)))
        {
            Assert.Equal(before.Right.Position.X, after.Left.Position.X, 0.1f);
            // Counted in picture widths, a whole number is no seam: going from U1 back to U0 gives
            // -1, which shows the same column.
            float jump = (after.Left.Uv.X - before.Right.Uv.X) / (picture.U1 - picture.U0);
            Assert.Equal(0, jump - MathF.Round(jump), 0.001f);
        }
    }
}
