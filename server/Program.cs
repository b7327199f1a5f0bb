using System.Globalization;
using System.Net;
using System.Runtime.InteropServices;
using Kestrune.Data;
using Kestrune.Server;

// A file of its own, which `./serve --help` shows before anything is built.
using var help = new StreamReader(typeof(GameServer).Assembly.GetManifestResourceStream("help.txt")!);
string usage = help.ReadToEnd().TrimEnd();

string folder = UserFolder.OfServer(UserFolder.Usual);
int port = GameServerOptions.DefaultPort;
var address = IPAddress.Loopback;

for (int i = 0; i < args.Length; i += 2)
{
    string value = i + 1 < args.Length ? args[i + 1] : "";
    bool known = args[i] switch
    {
        "--port" => int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out port) && port <= IPEndPoint.MaxPort,
        "--data" => (folder = value) != "",
        "--listen" => IPAddress.TryParse(value, out address!),
        _ => false,
    };
    if (known) continue;
    Console.Error.WriteLine(usage);
    return 2;
}

try
{
    using var server = GameServer.Start(new GameServerOptions
    {
        Port = port,
        Address = address,
        DataFolder = folder,
        GmUser = Environment.GetEnvironmentVariable("KESTRUNE_GM_USER"),
        GmPassword = Environment.GetEnvironmentVariable("KESTRUNE_GM_PASSWORD"),
    });
    Console.WriteLine($"listening on {server.Url}, players are stored in {Path.GetFullPath(folder)}");

    using var stop = new ManualResetEventSlim();
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Stop);
    using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Stop);
    stop.Wait();
    return 0;

    // The process is to live until the store is closed.
    void Stop(PosixSignalContext signal)
    {
        signal.Cancel = true;
        stop.Set();
    }
}
catch (Exception e) when (e is IOException or WrongClockException)
{
    // Another port or folder is the way out, say while a game runs, which has a server of its own.
    Console.Error.WriteLine(e is IOException ? $"{e.Message}\n{usage}" : e.Message);
    return 1;
}
