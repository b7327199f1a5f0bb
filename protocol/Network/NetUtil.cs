using Google.Protobuf;
using Google.Protobuf.Collections;
using Kestrune.Protocol;

namespace Kestrune.Network;

/// <summary>How managers build their requests and read the server's messages.</summary>
public static class NetUtil
{
    /// <summary>Where <see cref="Send{T}"/> hands its requests; the network front sets it.</summary>
    public static Action<ByteBuf>? Sender { get; set; }

    /// <param name="resend">True gives the frame a number that the server acknowledges.</param>
    public static ByteBuf Serialize<T>(int netType, bool resend, T t) where T : IMessage =>
        ProtobufSerializer.Serialize(netType, resend, t);

    public static ByteBuf Serialize<T>(Game netType, bool resend, T t) where T : IMessage =>
        ProtobufSerializer.Serialize((int)netType, resend, t);

    public static T Deserialize<T>(ByteBuf buffer) where T : IMessage, new()
    {
        var msg = new T();
        ProtobufSerializer.Deserialize(msg, buffer);
        return msg;
    }

    public static void Send<T>(Game protocol, T t) where T : IMessage =>
        Sender?.Invoke(Serialize(protocol, true, t));

    public static void ParseRepeated<T>(RepeatedField<T> rf, List<T> results) => results.AddRange(rf);
}
