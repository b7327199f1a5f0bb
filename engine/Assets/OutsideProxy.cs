using System.Net;

namespace Kestrune.Engine;

/// <summary>The system's proxy for everything but this machine, which no proxy reaches: the game's own server runs here.</summary>
public sealed class OutsideProxy : IWebProxy
{
    public static OutsideProxy Instance { get; } = new();

    public ICredentials? Credentials
    {
        get => HttpClient.DefaultProxy.Credentials;
        set => HttpClient.DefaultProxy.Credentials = value;
    }

    public Uri? GetProxy(Uri destination) => destination.IsLoopback ? null : HttpClient.DefaultProxy.GetProxy(destination);
    public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
}
