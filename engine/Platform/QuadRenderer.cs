/*
 * Draws a DrawList through Rlgl, beneath Raylib's own drawing, with a shader and vertex buffer of
 * its own. Draw clears the window, uploads the quads and sets the card's state, then gives each
 * batch its clip and texture before drawing its range, and at last restores the state for Raylib.
 * Callers know textures by the numbers from CreateTexture, which _textures maps to the card's ids.
 * The window must be open before an instance is made, because QuadBuffer creates its vertex array
 * at once.
 */
using Raylib_cs;

namespace Kestrune.Engine;

/// <summary>Keeps the textures on the graphics card and draws frames into the open window, batch by batch.</summary>
internal sealed unsafe class QuadRenderer : IDrawDevice
{
    private const PixelFormat Rgba = PixelFormat.UncompressedR8G8B8A8;
    private const int PageSlot = 0;
    private const int GlMagFilter = 0x2800, GlMinFilter = 0x2801, GlLinear = 0x2601;
    private const int GlWrapS = 0x2802, GlWrapT = 0x2803, GlClampToEdge = 0x812F;
    private static readonly Raylib_cs.Color _besideCanvas = new(24, 18, 36, 255);

    private readonly QuadShader _shader = new();
    private readonly QuadBuffer _quads = new();
    private readonly Dictionary<int, uint> _textures = [];
    private int _lastTexture;

    /// <summary>A rectangle of the window's pixels, from its lower left corner.</summary>
    private readonly record struct PixelBox(int Left, int Bottom, int Width, int Height);

    public bool IsVisible => true;

    public int CreateTexture(int width, int height)
    {
        uint id = Rlgl.LoadTexture(null, width, height, Rgba, 1);
        Rlgl.TextureParameters(id, GlMinFilter, GlLinear);
        Rlgl.TextureParameters(id, GlMagFilter, GlLinear);
        // Both edges clamp, or stretched pictures bleed.
        Rlgl.TextureParameters(id, GlWrapS, GlClampToEdge);
        Rlgl.TextureParameters(id, GlWrapT, GlClampToEdge);
        // Numbers start at 1 and are not used again, so one kept after FreeTexture can't reach a
        // newer texture.
        _textures[++_lastTexture] = id;
        return _lastTexture;
    }

    public void UpdateTexture(int texture, int x, int y, int width, int height, ReadOnlySpan<byte> pixels)
    {
        fixed (byte* data = pixels) Rlgl.UpdateTexture(_textures[texture], x, y, width, height, Rgba, data);
    }

    public void FreeTexture(int texture)
    {
        // Freeing a number twice does nothing the second time.
        if (_textures.Remove(texture, out uint id)) Rlgl.UnloadTexture(id);
    }

    public void Draw(DrawList frame)
    {
        Raylib.BeginDrawing();
        Raylib.ClearBackground(_besideCanvas);
        Rlgl.DrawRenderBatchActive();
        if (frame.QuadCount > 0) DrawQuads(frame);
        Raylib.EndDrawing();
    }

    private void DrawQuads(DrawList frame)
    {
        // Comes before TakeOver, because growing the buffers disables the vertex array that
        // TakeOver enables.
        _quads.Upload(frame);
        PixelBox viewport = ViewportInPixels();
        TakeOver(viewport);
        foreach (Batch batch in frame.Batches)
        {
            ClipTo(batch.Clip ?? Screen.Area, viewport);
            // A number that was freed gives id 0, which binds no texture; UpdateTexture would
            // throw for it.
            Rlgl.EnableTexture(_textures.GetValueOrDefault(batch.Texture));
            _quads.Draw(batch.FirstQuad, batch.QuadCount);
        }
        HandBack();
    }

    private static PixelBox ViewportInPixels()
    {
        Box view = Screen.Viewport;
        // Pixels per point: a window 1000 points high and rendered with 2000 pixels gives 2. A
        // height of 0 counts as 1, to avoid a division by zero.
        float density = Raylib.GetRenderHeight() / (float)Math.Max(1, Raylib.GetScreenHeight());
        // The view is measured from the window's top, but the card counts from the bottom.
        float below = Raylib.GetScreenHeight() - view.Y - view.Height;
        return new PixelBox(Pixels(view.X), Pixels(below), Pixels(view.Width), Pixels(view.Height));

        int Pixels(float points) => (int)MathF.Round(points * density);
    }

    private static void ClipTo(Box clip, PixelBox viewport)
    {
        float scale = viewport.Width / Screen.Width;
        int left = Column(clip.X), bottom = Row(clip.Y);
        // Both edges are rounded and the size is their difference, so clips that share an edge
        // neither gap nor overlap. A reversed clip becomes empty, as the card rejects negative
        // sizes.
        Rlgl.Scissor(left, bottom, Math.Max(0, Column(clip.Right) - left), Math.Max(0, Row(clip.Top) - bottom));

        // The canvas has its origin in the middle: x = -Screen.Width / 2 falls on viewport.Left.
        int Column(float x) => viewport.Left + (int)MathF.Round((x + Screen.Width / 2) * scale);
        int Row(float y) => viewport.Bottom + (int)MathF.Round((y + Screen.Height / 2) * scale);
    }

    private void TakeOver(PixelBox viewport)
    {
        Rlgl.Viewport(viewport.Left, viewport.Bottom, viewport.Width, viewport.Height);
        // First of all: a change of the blend mode flushes the library's own batch and unbinds the shader.
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        _shader.Enable(PageSlot);
        Rlgl.DisableBackfaceCulling();
        // Without a depth test later quads cover earlier ones, so the order of the batches counts.
        Rlgl.DisableDepthTest();
        _quads.Enable();
        Rlgl.ActiveTextureSlot(PageSlot);
        Rlgl.EnableScissorTest();
    }

    /// <summary>Leaves the card as the library expects to find it.</summary>
    private static void HandBack()
    {
        // Clearing obeys the scissor, too: left on, it would confine the next ClearBackground to
        // the last batch's clip.
        Rlgl.DisableScissorTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }
}
