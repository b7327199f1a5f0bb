namespace Kestrune.Client;

/// <summary>A tester's access to the game server's GM address.</summary>
/// <param name="Host">Takes the place of the gate's host, unless it is empty.</param>
public sealed record GmSettings(string User, string Password, string Host = "")
{
    private const int GatePort = 8001, GmPort = 8003;

    /// <summary>From the environment; none unless it names both a user and a password.</summary>
    public static GmSettings? Current { get; set; } =
        new GmSettings(Read("USER"), Read("PASSWORD"), Read("HOST")) is { User: not "", Password: not "" } whole ? whole : null;

    /// <summary>Commands go beside the gate that the player is connected to, and concern him.</summary>
    public string Address(string gate, string account)
    {
        var address = new UriBuilder(gate) { Path = "/gm" };
        address.Scheme = address.Scheme == "wss" ? "https" : "http";
        if (address.Port == GatePort) address.Port = GmPort;
        if (Host.Length > 0) address.Host = Host;
        return $"{address.Uri}?{Query(("username", User), ("passwd", Password), ("account", account))}";
    }

    /// <summary>What somebody typed must stay one value and cannot name another account or act.</summary>
    public static string Query(params (string Name, string Value)[] values) =>
        string.Join('&', values.Select(value => $"{value.Name}={Uri.EscapeDataString(value.Value)}"));

    private static string Read(string name) => Environment.GetEnvironmentVariable($"KESTRUNE_GM_{name}") ?? "";
}
