using Google.Protobuf;

namespace Kestrune.Network;

/// <summary>Turns messages into buffers and back.</summary>
public static class ProtobufSerializer
{
    /// <summary>One counter for the whole process: it runs on across connections and logins.</summary>
    public static readonly SequenceNo SendSequence = new();

    public static ByteBuf Serialize<T>(int netType, bool resend, T t) where T : IMessage
    {
        // Taken before encoding: a message that cannot be encoded uses up its number all the same.
        int number = resend ? SendSequence.GetNew() : 0;
        return new ByteBuf(t.ToByteArray()) { BufType = netType, BufClientNo = number };
    }

    /// <summary>Leaves the buffer as it is, so that every handler of a code can decode the same one.</summary>
    public static void Deserialize<T>(T msg, ByteBuf buffer) where T : IMessage
    {
        if (buffer.ReadableBytes() > 0)
            msg.MergeFrom(buffer.Written.AsSpan());
    }

    public static T Deserialize<T>(byte[] dataBytes) where T : IMessage, new()
    {
        var msg = new T();
        msg.MergeFrom(dataBytes);
        return msg;
    }

    /// <summary>The message behind its length; frames do without the length.</summary>
    public static byte[] Serialize(IMessage obj)
    {
        using var stream = new MemoryStream();
        obj.WriteDelimitedTo(stream);
        return stream.ToArray();
    }
}
