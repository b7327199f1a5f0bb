using System.Buffers.Binary;
using Google.Protobuf;

namespace Kestrune.Network;

/// <summary>The server's side of the frame format that <see cref="ProtobufPackage"/> describes.</summary>
public static class ServerFrame
{
    /// <summary>
    /// The result byte of all that answers a request which failed for no fault of its own, and left no trace: it may be asked again.
    /// </summary>
    public const byte NotStored = 1;

    public static byte[] Pack(int code, int serverNo, int acknowledgedClientNo, IMessage message, byte result = 0)
    {
        byte[] frame = new byte[ProtobufPackage.ServerHeaderSize + message.CalculateSize()];
        BinaryPrimitives.WriteInt32BigEndian(frame, code);
        BinaryPrimitives.WriteInt16BigEndian(frame.AsSpan(4), (short)serverNo);
        BinaryPrimitives.WriteInt16BigEndian(frame.AsSpan(6), (short)acknowledgedClientNo);
        frame[ProtobufPackage.ServerHeaderSize - 1] = result;
        message.WriteTo(frame.AsSpan(ProtobufPackage.ServerHeaderSize));
        return frame;
    }

    /// <summary>False for a frame too short to carry a header.</summary>
    public static bool TryUnpack(ReadOnlySpan<byte> frame, out int code, out int clientNo, out ReadOnlySpan<byte> message)
    {
        if (frame.Length < ProtobufPackage.ClientHeaderSize)
        {
            code = clientNo = 0;
            message = default;
            return false;
        }
        code = BinaryPrimitives.ReadInt32BigEndian(frame);
        clientNo = BinaryPrimitives.ReadInt16BigEndian(frame[4..]);
        message = frame[ProtobufPackage.ClientHeaderSize..];
        return true;
    }
}
