/*
 * Moves a trail along a line in a played scene and counts the quads that SeeingDevice collects,
 * while the bullet is shown and after it was hidden.
 */
using System.Numerics;

namespace Kestrune.Tests.Engine;

public sealed class TrailTests : SceneTest, IDisposable
{
    private readonly SeeingDevice _device = new();

    public void Dispose() => _device.Dispose();

    /// <summary>Bullets are used again: the next one must not draw a line from where the last one hit.</summary>
    [Fact]
    public void A_trail_follows_the_way_and_forgets_it_when_hidden()
    {
        new GameObject("camera").AddComponent<Camera>().Transform.LocalPosition = new Vector3(0, 0, -10);
        var trail = new GameObject("bullet").AddComponent<Trail>();
        for (int step = 0; step < 5; step++)
        {
            trail.Transform.LocalPosition = new Vector3(step * 0.2f, 0, 0);
            SeeingDevice.Collect();
            Play(0.02f);
        }
        Assert.InRange(SeeingDevice.Collect().QuadCount, 3, 5);

        trail.GameObject.SetActive(false);
        // The jump happens while the object is inactive; a trail that kept its old points would
        // draw a quad from 0.8 to -2 once shown again.
        trail.Transform.LocalPosition = new Vector3(-2, 0, 0);
        trail.GameObject.SetActive(true);
        Assert.Equal(0, SeeingDevice.Collect().QuadCount);
    }
}
