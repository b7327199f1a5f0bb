using System.Net;
using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>How a <see cref="GameServer"/> is to run.</summary>
public sealed class GameServerOptions
{
    public const int DefaultPort = 8001;

    /// <summary>0 takes any free port.</summary>
    public int Port { get; init; } = DefaultPort;

    /// <summary>Takes a free port when <see cref="Port"/> is in use, instead of failing.</summary>
    public bool AnyPortIfTaken { get; init; }

    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>Where players are stored; without a folder they live as long as the server.</summary>
    public string? DataFolder { get; init; }

    /// <summary>
    /// The account of the program that the players' folder belongs to, if a token is that program's. It is stored with the player,
    /// so that somebody who comes from elsewhere is never taken for one who lost his token here.
    /// </summary>
    public Func<string, string?> AccountOf { get; init; } = _ => null;

    /// <summary>The server's own table set; without one it reads the pack beside the program.</summary>
    public ConfigTables? Tables { get; init; }

    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>Decides every draw. A seeded one makes the same game again.</summary>
    public Random Chance { get; init; } = new();

    /// <summary>With both credentials set, the GM address answers on the game's port, and beside the default one on 8003.</summary>
    public string? GmUser { get; init; }
    public string? GmPassword { get; init; }

    /// <summary>A client that sends more than this for some seconds loses its connection. An honest one sends ten.</summary>
    public int FramesPerSecond { get; init; } = 50;
}
