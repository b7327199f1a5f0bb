using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// Shows a member of the cast. Its animations run whether or not somebody watches, so that whoever waits for the end of
/// one hears of it at the same time; the figure is only posed when it is drawn.
/// </summary>
public sealed class FigureRenderer : WorldRenderer
{
    private string _figure = "";

    /// <summary>Key in the cast.</summary>
    public string Figure
    {
        get => _figure;
        set
        {
            _figure = value;
            Player = Cast.Library.Find(value) is { } figure ? new FigurePlayer(figure) : null;
        }
    }

    /// <summary>Plays the animations; none when the cast has no such figure.</summary>
    public FigurePlayer? Player { get; private set; }

    protected internal override void Update() => Player?.Advance(Time.DeltaTime);

    protected internal override void Draw(DrawList list, Camera camera, in Matrix3x2 toCanvas)
    {
        if (Player == null || Color.A == 0) return;
        foreach (PosedPart part in Player.Pose())
        {
            if (Sprites.Find(part.Picture.Key) is not { } sprite) continue;
            Matrix3x2 matrix = part.Matrix * toCanvas;
            float scale = MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));
            TextureRegion region = sprite.Region(scale * Screen.PixelsPerUnit);
            if (region.IsEmpty) continue;
            // Parts are measured downwards from their upper left corner.
            list.Quad(matrix, new Box(0, sprite.Height, sprite.Width, -sprite.Height), region, Color.WithAlpha(part.Alpha * Color.A / 255), Look);
        }
    }
}
