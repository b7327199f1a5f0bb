using System.Numerics;

namespace Kestrune.Engine;

/// <summary>A member of the cast in a view. It stands on the lower edge of its rectangle and fills its height.</summary>
public sealed class FigureImage : Graphic
{
    private string _figure = "";
    private FigurePainter? _painter;

    /// <summary>Key in the cast; an unknown one shows nothing.</summary>
    public string Figure
    {
        get => _figure;
        set
        {
            if (_figure == value) return;
            _figure = value;
            Player = Cast.Library.Find(value) is { } figure ? new FigurePlayer(figure) : null;
            _painter = null;
        }
    }

    /// <summary>Plays the animations; none when the cast has no such figure.</summary>
    public FigurePlayer? Player { get; private set; }

    /// <summary>Turned to the other side.</summary>
    public bool Flip { get; set; }

    /// <summary>Turned to the left, whichever way it is posed: for a place that shows heroes as well as foes.</summary>
    public bool LooksLeft { get; set; }

    /// <summary>Whoever is wider than the rectangle is drawn smaller.</summary>
    public bool FitsWidth { get; set; }

    /// <summary>Canvas units a world unit, for figures that shall keep their sizes side by side; 0 fills the rectangle.</summary>
    public float Zoom { get; set; }

    /// <summary>Figures in views move on while the fight is paused.</summary>
    protected internal override void Update() => Player?.Advance(Time.UnscaledDeltaTime);

    protected internal override void Draw(DrawList list, float alpha)
    {
        if (Player == null) return;
        _painter ??= new FigurePainter(Player);
        Box area = Rect.Area;
        FigureInfo body = Player.Figure.Info;
        float zoom = Zoom > 0 ? Zoom : area.Height / body.Head.Y;
        if (FitsWidth) zoom = MathF.Min(zoom, area.Width / 2 / body.Reach);
        bool isTurned = LooksLeft ? !Player.Figure.FacesLeft : Flip;
        Matrix3x2 standing = Matrix3x2.CreateScale(isTurned ? -zoom : zoom, zoom) * Matrix3x2.CreateTranslation(area.Center.X, area.Y);
        _painter.Draw(list, standing * Rect.WorldMatrix, Faded(alpha), Look, zoom * PixelsAtRest());
    }
}
