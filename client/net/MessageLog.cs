using Google.Protobuf;
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Requests and replies in the debug log, under the name of their manager.</summary>
internal static class MessageLog
{
    public static void Write(string manager, IMessage message) =>
        LogUtil.Debug($"<color=lime>{manager} {message.Descriptor.Name} msg[{message}]</color>");

    /// <summary>Reads a reply and writes it down.</summary>
    public static T Read<T>(string manager, ByteBuf buffer) where T : IMessage<T>, new()
    {
        var reply = NetUtil.Deserialize<T>(buffer);
        Write(manager, reply);
        return reply;
    }

    /// <summary>Sends a request and writes it down.</summary>
    public static void Send(string manager, Game code, IMessage request)
    {
        NetUtil.Send(code, request);
        Write(manager, request);
    }
}
