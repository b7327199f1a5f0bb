using System.Buffers.Binary;

namespace Kestrune.Network;

/// <summary>
/// The client's side of the frame format. One frame is one binary WebSocket message, all numbers big-endian:
/// to the server code (4), client number (2), message; to the client code (4), server number (2),
/// acknowledged client number (2), result (1), message. 0 stands for "unnumbered".
/// </summary>
public sealed class ProtobufPackage
{
    public const int ClientHeaderSize = 6;
    public const int ServerHeaderSize = 9;

    private readonly ByteBuf _frame = new(0);
    private readonly Stack<ByteBuf> _spare = [];

    /// <summary>Consumes the readable bytes of the source. The next frame is built in the same place.</summary>
    public void Pack(ByteBuf source, Action<ReadOnlySpan<byte>> onPacked)
    {
        _frame.Clear().AddCapacity(source.ReadableBytes() + ClientHeaderSize);
        _frame.WriteInt(source.BufType).WriteShort(source.BufClientNo).WriteBytes(source);
        onPacked(_frame.Written);
    }

    /// <summary>A frame too short for its header is dropped; a bare header is an empty message.</summary>
    public void Unpack(byte[] source, Action<ByteBuf> onUnpacked)
    {
        if (source.Length < ServerHeaderSize) return;

        ByteBuf buffer = _spare.TryPop(out ByteBuf? spare) ? spare.Clear() : new ByteBuf(0);
        buffer.BufType = BinaryPrimitives.ReadInt32BigEndian(source);
        buffer.BufServerNo = BinaryPrimitives.ReadInt16BigEndian(source.AsSpan(4));
        buffer.BufClientNo = BinaryPrimitives.ReadInt16BigEndian(source.AsSpan(6));
        buffer.BufResult = source[8];
        onUnpacked(buffer.WriteBytes(source.AsSpan(ServerHeaderSize)));
    }

    /// <summary>Takes back an unpacked buffer that nobody reads any more, for a later frame.</summary>
    public void Recycle(ByteBuf unpacked) => _spare.Push(unpacked);
}
