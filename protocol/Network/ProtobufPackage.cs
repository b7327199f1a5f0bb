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

    /// <summary>Consumes the readable bytes of the source.</summary>
    public void Pack(ByteBuf source, Action<byte[]> onPacked)
    {
        var frame = new ByteBuf(source.ReadableBytes() + ClientHeaderSize);
        frame.WriteInt(source.BufType).WriteShort(source.BufClientNo).WriteBytes(source);
        onPacked(frame.GetRaw());
    }

    /// <summary>A frame too short for its header is dropped; a bare header is an empty message.</summary>
    public void Unpack(byte[] source, Action<ByteBuf> onUnpacked)
    {
        if (source.Length < ServerHeaderSize) return;

        var buffer = new ByteBuf(source);
        buffer.BufType = buffer.ReadInt();
        buffer.BufServerNo = buffer.ReadShort();
        buffer.BufClientNo = buffer.ReadShort();
        buffer.BufResult = buffer.ReadByte();

        if (source.Length > ServerHeaderSize)
            buffer.Clear().SetRaw(source[ServerHeaderSize..]);

        onUnpacked(buffer);
    }
}
