using SkiaSharp;

namespace Kestrune.Studio;

/// <summary>A window that nobody sees. Only the frames that are saved get drawn.</summary>
internal sealed class Photographer : IDisposable
{
    /// <summary>A picture is asked for when it is first drawn, and may bring the next one.</summary>
    private const int QuietFrames = 3;

    private readonly Window _window;

    public Photographer((int Width, int Height) size)
    {
        _ = Task.Run(Fonts.Prepare);
        _window = new Window("studio", hidden: true, size.Width, size.Height);
        Textures.Use(_window.DrawDevice);
    }

    public void Dispose() => _window.Dispose();

    public void Save(string file)
    {
        Develop();
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        _window.SaveScreenshot(file);
    }

    public SKBitmap Take()
    {
        Develop();
        return _window.Capture();
    }

    /// <summary>Time stands still until the last picture has been made.</summary>
    private void Develop()
    {
        for (int quiet = 0; quiet < QuietFrames; quiet = Sprites.Pending + Assets.Pending > 0 ? 0 : quiet + 1)
        {
            while (Sprites.Pending > 0)
            {
                Sprites.Upload();
                Thread.Sleep(1);
            }
            _window.Frame(0);
        }
    }
}
