using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// One layer of a place: a picture repeated for ever, which follows the camera in part, so that what is far seems to
/// stand still. It draws only its own stretch of the world; a neighbour that stands where it ends goes on without a seam.
/// </summary>
[TemplateName("Layer")]
public sealed class SceneLayer : WorldRenderer
{
    /// <summary>Picture units a world unit. Scenery is drawn larger than other pictures, to be sharp behind small figures.</summary>
    public const float PictureUnits = 200;

    /// <summary>The picture; its pivot lies on the line on which the figures stand.</summary>
    public string Picture
    {
        get => Sprite?.Key ?? "";
        set => Sprite = Sprites.Find(value);
    }

    public Sprite? Sprite { get; set; }

    /// <summary>World units from one end of the stretch to the other; the object stands in its middle.</summary>
    public float Width { get; set; } = 16.88f;

    /// <summary>1 passes with the ground, 0 stands still like the sky, more than 1 rushes by in front.</summary>
    public float Parallax { get; set; } = 1;

    /// <summary>Enlarges pictures that were drawn small because they are soft.</summary>
    public float Size { get; set; } = 1;

    /// <summary>World units a second by which it moves on its own, as clouds do.</summary>
    public float Drift { get; set; }

    /// <summary>Fills the screen below the picture; transparent leaves it open.</summary>
    public Color Below { get; set; } = Color.Transparent;

    protected internal override void Draw(DrawList list, Camera camera, in Matrix3x2 toCanvas)
    {
        if (Sprite == null || Color.A == 0 || toCanvas.M11 <= 0) return;
        float unit = Size / PictureUnits;
        // What is soft enough to be enlarged gains nothing from the finest pixels.
        TextureRegion region = Sprite.Region(Math.Min(toCanvas.M11 * unit * Screen.PixelsPerUnit, Size > 1 ? 2 : 4));
        if (region.IsEmpty) return;

        float from = Math.Max(-Width / 2, (-Screen.Width / 2 - toCanvas.M31) / toCanvas.M11);
        float to = Math.Min(Width / 2, (Screen.Width / 2 - toCanvas.M31) / toCanvas.M11);
        if (from >= to) return;

        // Whole pictures are taken off before it becomes a float, or clouds would move in jerks after some days.
        float drifted = (float)(Drift * Time.Now % (Sprite.Width * unit));
        // Counted from the world's origin, not from the object: that is what lets neighbours fit together.
        float own = Transform.Position.X;
        float start = camera.Transform.Position.X * (1 - Parallax) + drifted - own - Sprite.Picture.Pivot.X * unit;
        float bottom = (Sprite.Picture.Pivot.Y - Sprite.Height) * unit;
        Strip.Draw(list, toCanvas, from, to, new Box(start, bottom, Sprite.Width * unit, Sprite.Height * unit), region, Color, Look);

        float floor = (-Screen.Height / 2 - toCanvas.M32) / toCanvas.M22;
        if (Below.A == 0 || floor >= bottom) return;
        list.Quad(toCanvas, new Box(from, floor, to - from, bottom - floor), Textures.White, Below, Look);
    }
}
