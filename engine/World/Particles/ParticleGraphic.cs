/*
 * Draws the particles that Particles.Awake assigns, unscaled, since one picture unit is one canvas
 * unit.
 */
namespace Kestrune.Engine;

/// <summary>Shows particles in a view.</summary>
internal sealed class ParticleGraphic : Graphic
{
    public Particles? Particles;

    protected internal override void Draw(DrawList list, float alpha) =>
        Particles?.Draw(list, Rect.WorldMatrix, alpha * Color.A / 255f);
}
