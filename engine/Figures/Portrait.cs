using System.Numerics;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>A figure standing still, as a picture like any other: for icons, lists and cards.</summary>
internal static class Portrait
{
    private const float BustScale = 0.68f;
    private static readonly SKPoint _bustChin = new(62, 98);

    /// <summary>What would only show as scraps at the edges of a bust.</summary>
    private static readonly string[] _notInBust = ["weapon", "shield", "cape", "tail", "wings", "aura", "charm", "mount"];

    /// <summary>Head and shoulders on the square of an icon: every chin at the same spot, every head of the same size.</summary>
    public static Picture DrawBust(string key, Figure figure)
    {
        Matrix3x2[] places = figure.PlacesAtRest();
        Matrix3x2.Invert(places[Math.Max(0, figure.Rig.IndexOf("head"))], out Matrix3x2 toHead);
        Matrix3x2 toIcon = toHead * new Matrix3x2(BustScale, 0, 0, -BustScale, _bustChin.X, _bustChin.Y);

        void Paint(SKCanvas canvas)
        {
            foreach (int joint in figure.Rig.DrawOrder)
                if (figure.Pictures[joint][0] is { } picture && !_notInBust.Contains(figure.Rig.Joints[joint].Part))
                    canvas.DrawPicture(picture.Drawing, ToSkia(figure.PictureMatrix(picture, joint) * places[joint] * toIcon));
        }
        return new Picture(key, Paint, IconRecipes.Size, IconRecipes.Size);
    }

    public static Picture Draw(string key, Figure figure)
    {
        var bounds = SKRect.Empty;
        PosedPart[] pose = [.. new FigurePlayer(figure).Pose()];
        foreach (PosedPart part in pose)
        {
            SKRect area = ToPicture(part).MapRect(new SKRect(0, 0, part.Picture.Width, part.Picture.Height));
            bounds = bounds.IsEmpty ? area : SKRect.Union(bounds, area);
        }

        void Paint(SKCanvas canvas)
        {
            canvas.Translate(-bounds.Left, -bounds.Top);
            foreach (PosedPart part in pose) canvas.DrawPicture(part.Picture.Drawing, ToPicture(part));
        }
        return new Picture(key, Paint, bounds.Width, bounds.Height) { Pivot = new SKPoint(-bounds.Left, -bounds.Top) };
    }

    /// <summary>From the part's own units to picture units from the figure's feet, y down.</summary>
    private static SKMatrix ToPicture(in PosedPart part) =>
        ToSkia(part.Matrix * Matrix3x2.CreateScale(Figure.UnitsPerWorld, -Figure.UnitsPerWorld));

    private static SKMatrix ToSkia(in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);
}
