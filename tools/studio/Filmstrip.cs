using SkiaSharp;

namespace Kestrune.Studio;

/// <summary>Pictures of the part of the screen in which the fight is seen, in rows on one sheet.</summary>
internal sealed class Filmstrip(Photographer photographer, int columns, int rows) : IDisposable
{
    private static readonly SKRectI Field = new(0, 90, Rehearsal.Size.Width, 610);

    private readonly Sheet _sheet = new(Field.Width * columns, Field.Height * rows, SKColors.Black);
    private int _taken;

    /// <summary>Plays on, and takes a picture at each of these seconds from now.</summary>
    public void Film(IEnumerable<float> moments)
    {
        float now = 0;
        foreach (float moment in moments)
        {
            Rehearsal.Play(moment - now);
            now = moment;
            Take();
        }
    }

    public void Take()
    {
        using SKBitmap picture = photographer.Take();
        (int row, int column) = Math.DivRem(_taken++, columns);
        var cell = SKRect.Create(column * Field.Width, row * Field.Height, Field.Width, Field.Height);
        _sheet.Canvas.DrawBitmap(picture, Field, cell, SKSamplingOptions.Default);
    }

    public void Save(string file) => _sheet.Save(file);

    public void Dispose() => _sheet.Dispose();
}
