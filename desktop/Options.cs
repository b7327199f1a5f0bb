using System.Globalization;
using Kestrune.Data;
using Kestrune.Server;

namespace Kestrune.Desktop;

/// <summary>What the player may choose when he starts the program.</summary>
internal sealed record Options
{
    /// <summary>A file of its own, which `./play --help` shows before anything is built.</summary>
    public static string Help
    {
        get
        {
            using var text = new StreamReader(typeof(Options).Assembly.GetManifestResourceStream("help.txt")!);
            return text.ReadToEnd().TrimEnd();
        }
    }

    private const double UsualSeconds = 3;

    public string Account { get; private init; } = "";
    public string? Server { get; private init; }

    /// <summary>Names a server of somebody else; "" is this machine's own, which `./serve` may run at its usual place, too.</summary>
    public string Elsewhere => Server is { } url && new Uri(url) is var uri && !(uri.IsLoopback && uri.Port == GameServerOptions.DefaultPort)
        ? uri.Authority : "";

    public string Data { get; private init; } = UserFolder.Usual;
    public string? Screenshot { get; private init; }
    public double Seconds { get; private init; } = UsualSeconds;
    public bool Check { get; private init; }
#if DEBUG
    public bool Debug { get; private init; } = true;
#else
    public bool Debug { get; private init; }
#endif
    public bool TimeStart { get; private init; }

    /// <summary>Somebody sits before the window, who will close it.</summary>
    public bool IsWatched => !Check && !TimeStart && Screenshot == null;

    /// <summary>Leaves no trace on the disk. A start is timed with the players of a folder only when that is named.</summary>
    public bool IsTrial => Check || (TimeStart && Data == UserFolder.Usual);

    /// <exception cref="ArgumentException">Says which argument makes no sense.</exception>
    public static Options Parse(string[] args)
    {
        var options = new Options();
        for (int i = 0; i < args.Length; i++)
        {
            string option = args[i];
            string? Next() => i + 1 < args.Length && !args[i + 1].StartsWith("--") ? args[++i] : null;
            string Needed(string what) => Next() is { Length: > 0 } value ? value : throw new ArgumentException($"{option} needs {what}");
            options = option switch
            {
                "--account" => options with { Account = Needed("a name") },
                "--server" => options with { Server = Address(Needed("an address")) },
                "--data" => options with { Data = Path.GetFullPath(Needed("a folder")) },
                "--screenshot" => options with { Screenshot = Needed("a file"), Seconds = Next() is { } text ? Number(text) : UsualSeconds },
                "--check" => options with { Check = true },
                "--debug" => options with { Debug = true },
                "--time-start" => options with { TimeStart = true },
                _ => throw new ArgumentException($"there is no option {option}"),
            };
        }
        return options;
    }

    private static string Address(string text) => Uri.TryCreate(text, UriKind.Absolute, out Uri? uri) && uri.Scheme is "ws" or "wss"
        ? text : throw new ArgumentException($"--server: {text} is no address like ws://127.0.0.1:8001/kestrune");

    private static double Number(string text) => double.TryParse(text, CultureInfo.InvariantCulture, out double seconds)
        ? seconds : throw new ArgumentException($"--screenshot: {text} is no number of seconds");
}
