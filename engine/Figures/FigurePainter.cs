using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// Puts a playing figure on the draw list, for the world and for views alike. A figure shows once all its pictures have
/// their pixels: nobody shall see it come together, or lose its face at the first blow.
/// </summary>
internal sealed class FigurePainter
{
    private readonly Dictionary<Picture, Sprite> _sprites = [];
    private readonly FigurePlayer _player;

    /// <summary>The shapes behind the parts, once a line around the figure has been asked for.</summary>
    private Dictionary<Picture, Sprite>? _rims;

    public FigurePainter(FigurePlayer player)
    {
        _player = player;
        foreach (Picture picture in player.Figure.AllPictures)
            if (Sprites.Find(picture.Key) is { } sprite) _sprites[picture] = sprite;
    }

    /// <param name="toCanvas">Puts the figure's feet and world units on the canvas.</param>
    /// <param name="pixelsPerUnit">For a world unit; without it, as large as it is drawn just now.</param>
    /// <param name="rim">Colour of a line around the whole figure; a clear one leaves it out.</param>
    public void Draw(DrawList list, in Matrix3x2 toCanvas, Color colour, Look look, float? pixelsPerUnit = null, Color rim = default)
    {
        if (colour.A == 0) return;
        // The size of the whole figure, not of the part: a squash shall not ask for new pixels.
        float pixels = (pixelsPerUnit ?? MathF.Sqrt(MathF.Abs(toCanvas.GetDeterminant())) * Screen.PixelsPerUnit) * _player.Figure.Scale;
        if (!HasPixels(pixels)) return;

        ReadOnlySpan<PosedPart> pose = _player.Pose();
        if (rim.A > 0) DrawRim(list, toCanvas, pose, pixels, rim.WithAlpha(rim.A * colour.A / (255f * 255)));
        foreach (PosedPart part in pose)
        {
            if (!_sprites.TryGetValue(part.Picture, out Sprite? sprite)) continue;
            // Parts are measured downwards from their upper left corner.
            list.Quad(part.Matrix * toCanvas, new Box(0, sprite.Height, sprite.Width, -sprite.Height), sprite.Region(pixels),
                colour.WithAlpha(part.Alpha * colour.A / 255), look);
        }
    }

    private void DrawRim(DrawList list, in Matrix3x2 toCanvas, ReadOnlySpan<PosedPart> pose, float pixels, Color colour)
    {
        _rims ??= RimsOf(_player.Figure);
        foreach (PosedPart part in pose)
        {
            if (!_rims.TryGetValue(part.Picture, out Sprite? rim) || rim.Region(pixels) is not { IsEmpty: false } region) continue;
            var area = new Box(-Rim.Reach, rim.Height - Rim.Reach, rim.Width, -rim.Height);
            list.Quad(part.Matrix * toCanvas, area, region, colour.WithAlpha(part.Alpha * colour.A / 255));
        }
    }

    /// <summary>A part with several looks is a face, which lies within the head.</summary>
    private static Dictionary<Picture, Sprite> RimsOf(Figure figure) =>
        figure.Pictures.Where(static looks => looks[0] != null && looks.All(look => look == looks[0]))
            .Select(static looks => looks[0]!).Distinct().ToDictionary(static picture => picture, static picture => Sprites.RimOf(picture));

    /// <summary>Asked in every frame, which also keeps the faces that it does not wear just now on the device.</summary>
    private bool HasPixels(float scale)
    {
        bool all = true;
        foreach (Sprite sprite in _sprites.Values) all &= !sprite.Region(scale).IsEmpty;
        return all;
    }
}
