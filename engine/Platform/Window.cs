using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>The native window: opens the devices that draw and play, and runs the game frame by frame.</summary>
public sealed unsafe class Window : IDisposable
{
    private const int UsualWidth = 540, UsualHeight = 960, LeastWidth = 270, LeastHeight = 480;
    private const int UsualFontSize = 20;
    private const string NoWindow = "No window can be opened: is there a display (on Linux X11 or XWayland) with OpenGL 3.3?";

    /// <summary>The window library's codes for: no OpenGL, too old a one, no fitting pixel format, no display.</summary>
    private static readonly int[] FatalErrors = [65542, 65543, 65545, 65550];

    private readonly WindowInput _input;
    private readonly SoundCard _soundCard;
    private int _frameRate;
    private float _waited;  // seconds, for the screen to take the last picture

    public Window(string title, bool hidden = false, int width = 0, int height = 0)
    {
        Open(title, hidden, width > 0 ? width : UsualWidth, height > 0 ? height : UsualHeight);
        if (width == 0) FillScreenHeight();
        Raylib.SetWindowMinSize(LeastWidth, LeastHeight);
        _input = new WindowInput(hidden);
        DrawDevice = new QuadRenderer();
        _soundCard = new SoundCard(silent: hidden);
        if (!hidden) Screen.KeepOn = ScreenSaver.Suspend;
        Screen.Resize(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
    }

    public IDrawDevice DrawDevice { get; }
    public IAudioDevice AudioDevice => _soundCard;
    public bool ShouldClose => MainLoop.HasQuit || Raylib.WindowShouldClose();

    private static void Open(string title, bool hidden, int width, int height)
    {
        // The library crashes instead of failing where no screen is.
        if (OperatingSystem.IsLinux() && !IsSet("DISPLAY") && !IsSet("WAYLAND_DISPLAY"))
            throw new NoDisplayException("There is no display to open a window on (neither DISPLAY nor WAYLAND_DISPLAY is set).");
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // A minimised window plays on: the fight earns coins and the link must answer.
        ConfigFlags flags = ConfigFlags.AlwaysRunWindow | ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint;
        Raylib.SetConfigFlags(hidden ? flags | ConfigFlags.HiddenWindow : flags);
        Raylib.SetTraceLogCallback(&EndIfOpeningFails);
        Raylib.InitWindow(width, height, title);
        Raylib.SetTraceLogCallback(null);
        if (!Raylib.IsWindowReady()) throw new NoDisplayException(NoWindow);
        Raylib.SetExitKey(KeyboardKey.Null);

        static bool IsSet(string variable) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variable));
    }

    /// <summary>Without a window the library logs why, goes on and crashes. No exception can pass through it.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void EndIfOpeningFails(int level, sbyte* format, sbyte* arguments)
    {
        string line = Logging.GetLogMessage((nint)format, (nint)arguments);
        bool isFatal = FatalErrors.Any(code => line.StartsWith($"GLFW: Error: {code} ", StringComparison.Ordinal));
        Console.Error.WriteLine(isFatal ? $"{NoWindow} ({line})" : line);
        if (isFatal) Environment.Exit(1);
    }

    /// <summary>On the screen where the desktop has opened the window.</summary>
    private static void FillScreenHeight()
    {
        int monitor = Raylib.GetCurrentMonitor();
        Vector2 corner = Raylib.GetMonitorPosition(monitor);
        var screen = SKRectI.Create((int)corner.X, (int)corner.Y, Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        DesktopRoom room = X11Desktop.RoomOn(screen) ?? new(screen, Free: screen, Frame: default);
        SKRectI place = room.Place(LeastHeight);
        Raylib.SetWindowSize(place.Width, place.Height);
        Raylib.SetWindowPosition(place.Left, place.Top);
    }

    /// <summary>The small picture that desktops show for the window.</summary>
    public void SetIcon(SKBitmap picture)
    {
        // The library wants colours that are not multiplied by their alpha.
        using var plain = new SKBitmap(picture.Info.WithAlphaType(SKAlphaType.Unpremul));
        using SKPixmap pixels = picture.PeekPixels();
        pixels.ReadPixels(plain.Info, plain.GetPixels(), plain.RowBytes);
        Raylib.SetWindowIcon(new Raylib_cs.Image
        {
            Data = (void*)plain.GetPixels(), Width = plain.Width, Height = plain.Height,
            Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
        });
    }

    /// <summary>Runs the game until the window is closed.</summary>
    public void Run(Func<bool>? keepGoing = null)
    {
        while (!ShouldClose && (keepGoing == null || keepGoing())) Frame(Raylib.GetFrameTime());
    }

    public void Frame(float seconds)
    {
        if (_frameRate != Time.FrameRate) Raylib.SetTargetFPS(_frameRate = Time.FrameRate);
        _input.Read();
        MainLoop.Step(seconds, _waited);
        Garbage.CollectInSpareTime();
        Textures.PrepareInSpareTime();
        Audio.Device.Update();
        long drawn = Stopwatch.GetTimestamp();
        if (Raylib.IsWindowMinimized()) PassFrame();
        else FrameRenderer.Present();
        _waited = (float)Stopwatch.GetElapsedTime(drawn).TotalSeconds;
        MainLoop.EndFrame();
    }

    /// <summary>Shows some English words until the window is closed, in the library's own letters, which need no font.</summary>
    public void Tell(string words)
    {
        while (!ShouldClose)
        {
            MainLoop.StepUnseen(Raylib.GetFrameTime());
            int size = UsualFontSize * Raylib.GetScreenWidth() * 9 / 10 / Raylib.MeasureText(words, UsualFontSize);
            Raylib.BeginDrawing();
            Raylib.ClearBackground(Raylib_cs.Color.Black);
            Raylib.DrawText(words, Raylib.GetScreenWidth() / 20, Raylib.GetScreenHeight() / 3, size, Raylib_cs.Color.White);
            Raylib.EndDrawing();
        }
    }

    /// <summary>Draws nothing; the library still needs its frame, to keep the pace and to hear the desktop.</summary>
    private static void PassFrame()
    {
        Raylib.BeginDrawing();
        Raylib.EndDrawing();
    }

    /// <summary>What the window shows.</summary>
    public SKBitmap Capture()
    {
        Raylib_cs.Image image = Raylib.LoadImageFromScreen();
        var picture = new SKBitmap(new SKImageInfo(image.Width, image.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        new ReadOnlySpan<byte>(image.Data, picture.ByteCount).CopyTo(picture.GetPixelSpan());
        Raylib.UnloadImage(image);
        return picture;
    }

    public void SaveScreenshot(string path)
    {
        using SKBitmap picture = Capture();
        using SKData png = picture.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(path, png.Span);
    }

    public void Dispose()
    {
        Textures.Use(new NoDrawDevice());
        Audio.Device = new NoAudioDevice();
        _soundCard.Dispose();
        Raylib.CloseWindow();
    }
}
