using System.Numerics;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>A figure standing still, as a picture like any other: for icons, lists and cards.</summary>
internal static class Portrait
{
    public static Picture Draw(string key, Figure figure)
    {
        var bounds = SKRect.Empty;
        ReadOnlySpan<PosedPart> pose = new FigurePlayer(figure).Pose();
        foreach (PosedPart part in pose)
        {
            SKRect area = ToPicture(part).MapRect(new SKRect(0, 0, part.Picture.Width, part.Picture.Height));
            bounds = bounds.IsEmpty ? area : SKRect.Union(bounds, area);
        }

        using var recorder = new SKPictureRecorder();
        SKCanvas canvas = recorder.BeginRecording(new SKRect(0, 0, bounds.Width, bounds.Height));
        canvas.Translate(-bounds.Left, -bounds.Top);
        foreach (PosedPart part in pose) canvas.DrawPicture(part.Picture.Drawing, ToPicture(part));
        return new Picture(key, recorder.EndRecording(), bounds.Width, bounds.Height) { Pivot = new SKPoint(-bounds.Left, -bounds.Top) };
    }

    /// <summary>From the part's own units to picture units from the figure's feet, y down.</summary>
    private static SKMatrix ToPicture(in PosedPart part)
    {
        Matrix3x2 m = part.Matrix * Matrix3x2.CreateScale(Figure.UnitsPerWorld, -Figure.UnitsPerWorld);
        return new SKMatrix(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);
    }
}
