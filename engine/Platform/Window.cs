using System.Numerics;
using Raylib_cs;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>The native window: draws frames, plays sound, and feeds the pointer and the keyboard.</summary>
public sealed unsafe class Window : IDrawDevice, IAudioDevice, IDisposable
{
    // Pictures come with premultiplied colours; with the right alpha one blend covers plain, faded and glowing quads.
    private const string VertexCode = """
        #version 330
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec4 colour;
        layout(location = 3) in vec4 look;
        uniform vec2 unit;
        out vec2 texel;
        out vec4 tint;
        out vec4 effect;
        void main() {
            texel = uv;
            tint = colour;
            effect = look;
            gl_Position = vec4(position * unit, 0.0, 1.0);
        }
        """;

    private const string FragmentCode = """
        #version 330
        in vec2 texel;
        in vec4 tint;
        in vec4 effect;
        uniform sampler2D page;
        out vec4 result;
        void main() {
            vec4 c = texture(page, texel) * vec4(tint.rgb * tint.a, tint.a);
            float light = dot(c.rgb, vec3(0.3, 0.59, 0.11));
            c.rgb = mix(c.rgb, vec3(light), effect.x);
            // A flash spares what is dark: without its outline a figure turns into a ghost.
            c.rgb = mix(c.rgb, vec3(c.a), effect.y * smoothstep(0.2, 0.45, light / max(c.a, 0.01)));
            result = vec4(c.rgb, c.a * (1.0 - effect.z));
        }
        """;

    /// <summary>Quads that the library's 16-bit indices reach from one starting point.</summary>
    private const int Reach = 16384;
    private const int Float = 0x1406, UnsignedByte = 0x1401;

    private readonly uint _shader, _vertexArray;
    private readonly int _unit, _page;
    private uint _vertexBuffer, _indexBuffer;
    private int _quadRoom;
    private double _restsAt = double.PositiveInfinity;
    private readonly Dictionary<int, uint> _textures = [];
    private int _lastTexture;
    private readonly Dictionary<string, Sound> _sounds = [];
    private readonly List<EffectVoice> _effects = [];
    private readonly List<MusicVoice> _music = [];
    private readonly bool _hasSound;
    private readonly ShortClicks _shortClicks = new();
    private int _frameRate;

    public Window(string title, bool hidden = false, int width = 0, int height = 0)
    {
        // The library crashes instead of failing where no screen is.
        if (OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")) && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY")))
            throw new NoDisplayException("There is no display to open a window on (neither DISPLAY nor WAYLAND_DISPLAY is set).");
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // A minimised window plays on: the fight earns coins and the link must answer.
        Raylib.SetConfigFlags(ConfigFlags.AlwaysRunWindow | ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | (hidden ? ConfigFlags.HiddenWindow : 0));
        Raylib.InitWindow(width > 0 ? width : 540, height > 0 ? height : 960, title);
        if (!Raylib.IsWindowReady()) throw new NoDisplayException("No window can be opened: is there a display with OpenGL 3.3?");
        Raylib.SetExitKey(KeyboardKey.Null);
        if (width == 0) FillScreenHeight();
        if (!hidden) _shortClicks.Start();
        Raylib.SetWindowMinSize(270, 480);

        Shader shader = Raylib.LoadShaderFromMemory(VertexCode, FragmentCode);
        _shader = shader.Id;
        _unit = Raylib.GetShaderLocation(shader, "unit");
        _page = Raylib.GetShaderLocation(shader, "page");
        _vertexArray = Rlgl.LoadVertexArray();
        if (!hidden && HasSoundCard()) Raylib.InitAudioDevice();
        _hasSound = Raylib.IsAudioDeviceReady();
        Keyboard.GetClipboard = Raylib.GetClipboardText_;
        Keyboard.SetClipboard = Raylib.SetClipboardText;
        Screen.Resize(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
    }

    public bool IsVisible => true;
    public bool ShouldClose => MainLoop.HasQuit || Raylib.WindowShouldClose();

    /// <summary>Looking for one where none is fills the terminal with complaints of the system's sound library.</summary>
    private static bool HasSoundCard() => !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd")
        || Environment.GetEnvironmentVariable("PULSE_SERVER") != null
        || File.Exists($"{Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR")}/pulse/native");

    /// <summary>Portrait, as large as the screen allows with some room for its bars.</summary>
    private static void FillScreenHeight()
    {
        int monitor = Raylib.GetCurrentMonitor(), screenWidth = Raylib.GetMonitorWidth(monitor), screenHeight = Raylib.GetMonitorHeight(monitor);
        int height = Math.Max(480, (int)(screenHeight * 0.9f)), width = height * 9 / 16;
        if (width > screenWidth) (width, height) = (screenWidth, screenWidth * 16 / 9);
        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowPosition((screenWidth - width) / 2, (screenHeight - height) / 2);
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
            Data = (void*)plain.GetPixels(), Width = plain.Width, Height = plain.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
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
        ReadInput();
        MainLoop.Step(seconds);
        Audio.Device.Update();
        if (Raylib.IsWindowMinimized()) PassFrame();
        else FrameRenderer.Present();
        MainLoop.EndFrame();
    }

    /// <summary>Draws nothing; the library still needs its frame, to keep the pace and to hear the desktop.</summary>
    private static void PassFrame()
    {
        Raylib.BeginDrawing();
        Raylib.EndDrawing();
    }

    private void ReadInput()
    {
        bool isMoving = Raylib.IsWindowResized() && !Raylib.IsWindowMinimized();
        if (isMoving || Raylib.GetTime() > _restsAt) Screen.Resize(Raylib.GetScreenWidth(), Raylib.GetScreenHeight(), isMoving);
        _restsAt = isMoving ? Raylib.GetTime() + 0.25 : Raylib.GetTime() > _restsAt ? double.PositiveInfinity : _restsAt;
        Vector2 at = Screen.FromWindow(Raylib.GetMousePosition());
        if (Raylib.GetMouseDelta() != Vector2.Zero) PointerInput.Move(at);
        for (int button = 0; button < 3; button++)
        {
            if (Raylib.IsMouseButtonPressed((MouseButton)button)) PointerInput.Press(at, (PointerButton)button);
            if (Raylib.IsMouseButtonReleased((MouseButton)button)) PointerInput.Release(at, (PointerButton)button);
        }
        foreach ((int button, Vector2 onScreen) in _shortClicks.Missed(static button => Raylib.IsMouseButtonPressed((MouseButton)button)))
        {
            // Clicks beside the window are heard, too.
            if (!Raylib.IsCursorOnScreen() || Raylib.IsMouseButtonDown((MouseButton)button)) continue;
            Vector2 there = Screen.FromWindow(onScreen - Raylib.GetWindowPosition());
            PointerInput.Press(there, (PointerButton)button);
            PointerInput.Release(there, (PointerButton)button);
        }
        if (Raylib.GetMouseWheelMove() is var lines && lines != 0) PointerInput.Scroll(at, lines);

        for (int character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed()) Keyboard.Type(character);
        for (int key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed()) Keyboard.Press((Key)key);
        foreach (Key key in Keyboard.Repeating)
            if (Raylib.IsKeyPressedRepeat((KeyboardKey)key)) Keyboard.Press(key);
        Keyboard.Control = Raylib.IsKeyDown(KeyboardKey.LeftControl) || Raylib.IsKeyDown(KeyboardKey.RightControl)
            || Raylib.IsKeyDown(KeyboardKey.LeftSuper) || Raylib.IsKeyDown(KeyboardKey.RightSuper);
        Keyboard.Shift = Raylib.IsKeyDown(KeyboardKey.LeftShift) || Raylib.IsKeyDown(KeyboardKey.RightShift);
    }

    // ---- Drawing

    public int CreateTexture(int width, int height)
    {
        uint id = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.TextureParameters(id, 0x2801, 0x2601); // minification: linear
        Rlgl.TextureParameters(id, 0x2800, 0x2601); // magnification: linear
        Rlgl.TextureParameters(id, 0x2802, 0x812F); // both edges clamp, or stretched pictures bleed
        Rlgl.TextureParameters(id, 0x2803, 0x812F);
        _textures[++_lastTexture] = id;
        return _lastTexture;
    }

    public void UpdateTexture(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        fixed (byte* data = pixels) Rlgl.UpdateTexture(_textures[texture], x, y, width, height, PixelFormat.UncompressedR8G8B8A8, data);
    }

    public void FreeTexture(int texture)
    {
        if (_textures.Remove(texture, out uint id)) Rlgl.UnloadTexture(id);
    }

    public void Draw(DrawList frame)
    {
        Raylib.BeginDrawing();
        Raylib.ClearBackground(new Raylib_cs.Color(24, 18, 36, 255));
        Rlgl.DrawRenderBatchActive();
        if (frame.QuadCount > 0) DrawQuads(frame);
        Raylib.EndDrawing();
    }

    private void DrawQuads(DrawList frame)
    {
        MakeRoom(frame.QuadCount);
        fixed (Vertex* vertices = frame.Vertices)
            Rlgl.UpdateVertexBuffer(_vertexBuffer, vertices, frame.QuadCount * 4 * sizeof(Vertex), 0);

        Box view = Screen.Viewport;
        float dpi = Raylib.GetRenderHeight() / (float)Math.Max(1, Raylib.GetScreenHeight());
        int left = Pixels(view.X), bottom = Pixels(Raylib.GetScreenHeight() - view.Y - view.Height), width = Pixels(view.Width), height = Pixels(view.Height);
        int Pixels(float points) => (int)MathF.Round(points * dpi);
        Rlgl.Viewport(left, bottom, width, height);
        // First of all: a change of the blend mode flushes the library's own batch and unbinds the shader.
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.EnableShader(_shader);
        var unit = new Vector2(2 / Screen.Width, 2 / Screen.Height);
        Rlgl.SetUniform(_unit, &unit, (int)ShaderUniformDataType.Vec2, 1);
        int slot = 0;
        Rlgl.SetUniform(_page, &slot, (int)ShaderUniformDataType.Int, 1);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Rlgl.EnableVertexArray(_vertexArray);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableScissorTest();

        int bound = -1;
        foreach (Batch batch in frame.Batches)
        {
            Box clip = batch.Clip ?? new Box(-Screen.Width / 2, -Screen.Height / 2, Screen.Width, Screen.Height);
            float scale = width / Screen.Width;
            int x0 = left + (int)MathF.Round((clip.X + Screen.Width / 2) * scale), x1 = left + (int)MathF.Round((clip.Right + Screen.Width / 2) * scale);
            int y0 = bottom + (int)MathF.Round((clip.Y + Screen.Height / 2) * scale), y1 = bottom + (int)MathF.Round((clip.Top + Screen.Height / 2) * scale);
            Rlgl.Scissor(x0, y0, Math.Max(0, x1 - x0), Math.Max(0, y1 - y0));
            Rlgl.EnableTexture(_textures.GetValueOrDefault(batch.Texture));
            for (int quad = batch.FirstQuad, end = quad + batch.QuadCount; quad < end;)
            {
                int run = quad / Reach, count = Math.Min(end, (run + 1) * Reach) - quad;
                if (run != bound) BindFrom((bound = run) * Reach);
                Rlgl.DrawVertexArrayElements((quad - run * Reach) * 6, count * 6, null);
                quad += count;
            }
        }

        Rlgl.DisableScissorTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    private void MakeRoom(int quads)
    {
        if (quads <= _quadRoom) return;
        if (_quadRoom > 0)
        {
            Rlgl.UnloadVertexBuffer(_vertexBuffer);
            Rlgl.UnloadVertexBuffer(_indexBuffer);
        }
        _quadRoom = Math.Max(4096, (int)BitOperations.RoundUpToPowerOf2((uint)quads));
        Rlgl.EnableVertexArray(_vertexArray);
        _vertexBuffer = Rlgl.LoadVertexBuffer(null, _quadRoom * 4 * sizeof(Vertex), true);
        BindFrom(0);

        var indices = new ushort[Math.Min(_quadRoom, Reach) * 6];
        for (int quad = 0, i = 0; i < indices.Length; quad++)
            foreach (int corner in (ReadOnlySpan<int>)[0, 2, 1, 0, 3, 2]) indices[i++] = (ushort)(quad * 4 + corner);
        fixed (ushort* data = indices) _indexBuffer = Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    /// <summary>Lets index 0 mean the first corner of this quad.</summary>
    private void BindFrom(int quad)
    {
        Rlgl.EnableVertexBuffer(_vertexBuffer);
        int start = quad * 4 * sizeof(Vertex);
        Attribute(0, 2, Float, false, start);
        Attribute(1, 2, Float, false, start + 8);
        Attribute(2, 4, UnsignedByte, true, start + 16);
        Attribute(3, 4, UnsignedByte, true, start + 20);
    }

    private static void Attribute(uint index, int count, int type, bool normalised, int offset)
    {
        Rlgl.SetVertexAttribute(index, count, type, normalised, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(index);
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

    // ---- Sound

    public IVoice? Play(string path, float volume, bool loop, bool music)
    {
        if (!_hasSound) return null;
        if (music)
        {
            var voice = new MusicVoice(path, volume, loop);
            _music.Add(voice);
            return voice;
        }
        if (!_sounds.TryGetValue(path, out Sound sound)) _sounds[path] = sound = Raylib.LoadSound(path);
        var effect = new EffectVoice(Raylib.LoadSoundAlias(sound), volume, loop);
        _effects.Add(effect);
        return effect;
    }

    void IAudioDevice.Update()
    {
        for (int i = _effects.Count - 1; i >= 0; i--)
        {
            if (_effects[i].KeepPlaying()) continue;
            _effects[i].Free();
            _effects.RemoveAt(i);
        }
        for (int i = _music.Count - 1; i >= 0; i--)
        {
            if (_music[i].KeepPlaying()) continue;
            _music[i].Free();
            _music.RemoveAt(i);
        }
    }

    /// <summary>One playing of a clip; others of the same clip share its samples.</summary>
    private sealed class EffectVoice : IVoice
    {
        private readonly Sound _sound;
        private readonly bool _loop;
        private bool _over;

        public EffectVoice(Sound sound, float volume, bool loop)
        {
            (_sound, _loop) = (sound, loop);
            Volume = volume;
            Raylib.PlaySound(sound);
        }

        public float Volume { get; set { field = value; if (!_over) Raylib.SetSoundVolume(_sound, value); } }
        public bool IsPlaying => !_over;
        public void Stop() => _over = true;

        public bool KeepPlaying()
        {
            if (_over) return false;
            if (Raylib.IsSoundPlaying(_sound)) return true;
            if (!_loop) return false;
            Raylib.PlaySound(_sound);
            return true;
        }

        public void Free()
        {
            _over = true;
            Raylib.StopSound(_sound);
            Raylib.UnloadSoundAlias(_sound);
        }
    }

    private sealed class MusicVoice : IVoice
    {
        private readonly Music _stream;
        private bool _over;

        public MusicVoice(string path, float volume, bool loop)
        {
            _stream = Raylib.LoadMusicStream(path);
            _stream.Looping = loop;
            Volume = volume;
            Raylib.PlayMusicStream(_stream);
        }

        public float Volume { get; set { field = value; if (!_over) Raylib.SetMusicVolume(_stream, value); } }
        public bool IsPlaying => !_over;
        public void Stop() => _over = true;

        public bool KeepPlaying()
        {
            if (_over) return false;
            Raylib.UpdateMusicStream(_stream);
            return Raylib.IsMusicStreamPlaying(_stream);
        }

        public void Free()
        {
            _over = true;
            Raylib.UnloadMusicStream(_stream);
        }
    }

    public void Dispose()
    {
        Textures.Use(new NoDrawDevice());
        Audio.Device = new NoAudioDevice();
        foreach (EffectVoice voice in _effects) voice.Free();
        foreach (MusicVoice voice in _music) voice.Free();
        foreach (Sound sound in _sounds.Values) Raylib.UnloadSound(sound);
        if (_hasSound) Raylib.CloseAudioDevice();
        Raylib.CloseWindow();
    }
}
