/*
 * Draws the particles that Particles.Awake assigns, turning picture units into world units first.
 */
using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Shows particles in the world.</summary>
internal sealed class ParticleRenderer : WorldRenderer
{
    public const float PictureUnits = SpriteRenderer.PictureUnits;

    public Particles? Particles;

    protected internal override void Draw(DrawList list, Camera camera, in Matrix3x2 toCanvas)
    {
        if (Particles == null || Particles.Count == 0) return;
        Matrix3x2 plane = toCanvas;
        if (Particles.Stay)
        {
            // Their places are the world's, not the object's.
            if (!Matrix3x2.Invert(Transform.WorldMatrix, out Matrix3x2 fromWorld)) return;
            // Cancels the object's own matrix inside toCanvas, which leaves only the camera's
            // projection.
            plane = fromWorld * toCanvas;
        }
        // The scale applies first: 250 picture units become 2.5 world units, then go through the
        // plane.
        Particles.Draw(list, Matrix3x2.CreateScale(1 / PictureUnits) * plane, Color.A / 255f);
    }
}
