using System.Numerics;

namespace Kestrune.Engine;

/// <summary>
/// Shows a member of the cast. Its animations run whether or not somebody watches, so that whoever waits for the end of
/// one hears of it at the same time; the figure is only posed when it is drawn.
/// </summary>
public sealed class FigureRenderer : WorldRenderer
{
    private string _figure = "";
    private FigurePainter? _painter;

    /// <summary>Key in the cast.</summary>
    public string Figure
    {
        get => _figure;
        set
        {
            _figure = value;
            Player = Cast.Library.Find(value) is { } figure ? new FigurePlayer(figure) : null;
            _painter = null;
        }
    }

    /// <summary>Colour of a line around the whole figure; clear for none.</summary>
    public Color Rim { get; set; }

    /// <summary>Plays the animations; none when the cast has no such figure.</summary>
    public FigurePlayer? Player { get; private set; }

    protected internal override void Update() => Player?.Advance(Time.DeltaTime);

    protected internal override void Draw(DrawList list, Camera camera, in Matrix3x2 toCanvas)
    {
        if (Player == null) return;
        _painter ??= new FigurePainter(Player);
        _painter.Draw(list, toCanvas, Color, Look, rim: Rim);
    }
}
