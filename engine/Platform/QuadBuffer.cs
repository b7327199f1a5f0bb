/*
 * Stores a frame's quads as four corners each in one vertex buffer, beside a fixed index buffer
 * that splits a quad into two triangles. For each frame Upload comes first, since it may replace
 * both buffers and then leaves the vertex array disabled; Enable follows, then Draw for any range
 * of the uploaded quads. They share _firstBound, the quad from which the vertex attributes now
 * start, so that Draw moves them only when it must.
 */
using System.Numerics;
using Raylib_cs;

namespace Kestrune.Engine;

/// <summary>A frame's quads in the graphics card's memory. It grows with the fullest frame and never shrinks.</summary>
internal sealed unsafe class QuadBuffer
{
    /// <summary>Quads that the library's 16-bit indices reach from one starting point.</summary>
    private const int Reach = 16384;
    private const int LeastRoom = 4096, Corners = 4, IndicesPerQuad = 6;
    private const int GlFloat = 0x1406, GlUnsignedByte = 0x1401;

    private readonly uint _vertexArray = Rlgl.LoadVertexArray();
    private uint _vertexBuffer, _indexBuffer;
    /// <summary>
    /// Counted in quads: 0 before the first upload, then a power of two of at least LeastRoom.
    /// </summary>
    private int _room;
    private int? _firstBound;

    private static int QuadBytes => Corners * sizeof(Vertex);

    public void Upload(DrawList frame)
    {
        MakeRoom(frame.QuadCount);
        fixed (Vertex* vertices = frame.Vertices) Rlgl.UpdateVertexBuffer(_vertexBuffer, vertices, frame.QuadCount * QuadBytes, 0);
        _firstBound = null;
    }

    public void Enable() => Rlgl.EnableVertexArray(_vertexArray);

    public void Draw(int firstQuad, int quadCount)
    {
        // A range is cut at multiples of Reach: 1000 quads from 16000 become 384 with start 0,
        // then 616 with start 16384, whose indices begin at 0 again.
        for (int quad = firstQuad, end = firstQuad + quadCount; quad < end;)
        {
            int start = quad / Reach * Reach, count = Math.Min(end, start + Reach) - quad;
            if (start != _firstBound) BindFrom(start);
            Rlgl.DrawVertexArrayElements((quad - start) * IndicesPerQuad, count * IndicesPerQuad, null);
            quad += count;
        }
    }

    private void MakeRoom(int quads)
    {
        if (quads <= _room) return;
        if (_room > 0)
        {
            Rlgl.UnloadVertexBuffer(_vertexBuffer);
            Rlgl.UnloadVertexBuffer(_indexBuffer);
        }
        _room = Math.Max(LeastRoom, (int)BitOperations.RoundUpToPowerOf2((uint)quads));
        // Has to be enabled by now, as it records the attribute layout and the index buffer that
        // are bound below.
        Enable();
        _vertexBuffer = Rlgl.LoadVertexBuffer(null, _room * QuadBytes, true);
        BindFrom(0);

        ReadOnlySpan<int> twoTriangles = [0, 2, 1, 0, 3, 2];
        // The same pattern serves every start, so Reach quads are enough: their last corner is
        // 16383 * 4 + 3 = 65535, the largest ushort.
        var indices = new ushort[Math.Min(_room, Reach) * IndicesPerQuad];
        for (int quad = 0, i = 0; i < indices.Length; quad++)
            foreach (int corner in twoTriangles) indices[i++] = (ushort)(quad * Corners + corner);
        fixed (ushort* data = indices) _indexBuffer = Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    /// <summary>Lets index 0 mean the first corner of this quad.</summary>
    private void BindFrom(int quad)
    {
        _firstBound = quad;
        Rlgl.EnableVertexBuffer(_vertexBuffer);
        // These offsets must follow the order and sizes of the fields in Vertex; a change there
        // has to be repeated here.
        int position = quad * QuadBytes, uv = position + sizeof(Vector2), colour = uv + sizeof(Vector2), look = colour + sizeof(Color);
        Attribute(0, 2, GlFloat, false, position);
        Attribute(1, 2, GlFloat, false, uv);
        Attribute(2, 4, GlUnsignedByte, true, colour);
        Attribute(3, 4, GlUnsignedByte, true, look);
    }

    private static void Attribute(uint index, int count, int type, bool normalised, int offset)
    {
        Rlgl.SetVertexAttribute(index, count, type, normalised, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(index);
    }
}
