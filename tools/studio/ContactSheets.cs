using SkiaSharp;

namespace Kestrune.Studio;

/// <summary>
/// Screens side by side, on as many sheets as it takes. Each is as wide as a small window, so its text can still be read.
/// </summary>
internal sealed class ContactSheets(string folder) : IDisposable
{
    private const int ShownWidth = 388, Columns = 5, Rows = 2, Gap = 6, LabelHeight = 16;

    private static readonly SKColor Ground = SKColor.Parse("#202028");
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    private Sheet? _sheet;
    private int _count;

    public void Add(string label, SKBitmap screen)
    {
        float height = screen.Height * ShownWidth / screen.Width, across = ShownWidth + Gap, down = height + LabelHeight + Gap;
        _sheet ??= new Sheet(Columns * across + Gap, Rows * down, Ground);
        float x = Gap + _count % Columns * across, y = _count / Columns % Rows * down + LabelHeight;

        using SKImage image = SKImage.FromBitmap(screen);
        _sheet.Canvas.DrawImage(image, SKRect.Create(x, y, ShownWidth, height), Smooth);
        _sheet.Label(label, x, y - 4, SKTextAlign.Left);
        if (++_count % (Columns * Rows) == 0) Finish();
    }

    public void Dispose() => Finish();

    private void Finish()
    {
        if (_sheet == null) return;
        string file = Path.Combine(folder, $"sheet-{(_count - 1) / (Columns * Rows) + 1:00}.png");
        _sheet.Save(file);
        _sheet.Dispose();
        _sheet = null;
        Console.WriteLine(file);
    }
}
