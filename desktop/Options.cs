namespace Kestrune.Desktop;

/// <summary>What the player may choose when he starts the program.</summary>
internal sealed record Options
{
    public const string Help = """
        ./play [options]
          --account NAME   play as another player; each name is one
          --server URL     log in there (ws:// or wss://) instead of starting a server of its own
          --data DIR       keep settings and players in this folder
          --screenshot FILE [SECONDS]   save a picture after some seconds and leave
          --debug          let F1 show frame times, open views, messages and the log
          --check          play the first steps by itself and say whether all went well
          --time-start     say how long it takes until the login screen can be tapped
        """;

    public string Account { get; private init; } = "";
    public string? Server { get; private init; }
    public string Data { get; private init; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Kestrune");
    public string? Screenshot { get; private init; }
    public double Seconds { get; private init; } = 3;
    public bool Check { get; private init; }
#if DEBUG
    public bool Debug => true;
#else
    public bool Debug { get; private init; }
#endif
    public bool TimeStart { get; private init; }

    /// <summary>Leaves no trace on the disk.</summary>
    public bool IsTrial => Check || TimeStart;

    /// <summary>None when the arguments make no sense, or ask for help.</summary>
    public static Options? Parse(string[] args)
    {
        var options = new Options();
        for (int i = 0; i < args.Length; i++)
        {
            string? Next() => i + 1 < args.Length && !args[i + 1].StartsWith("--") ? args[++i] : null;
            switch (args[i])
            {
                case "--account" when Next() is { } name:
                    options = options with { Account = name };
                    break;
                case "--server" when Next() is { } url && Uri.TryCreate(url, UriKind.Absolute, out Uri? uri) && uri.Scheme is "ws" or "wss":
                    options = options with { Server = args[i] };
                    break;
                case "--data" when Next() is { } folder:
                    options = options with { Data = Path.GetFullPath(folder) };
                    break;
                case "--screenshot" when Next() is { } file:
                    options = options with { Screenshot = file, Seconds = double.TryParse(Next(), out double seconds) ? seconds : 3 };
                    break;
#if DEBUG
                case "--debug":
                    break;
#else
                case "--debug":
                    options = options with { Debug = true };
                    break;
#endif
                case "--check":
                    options = options with { Check = true };
                    break;
                case "--time-start":
                    options = options with { TimeStart = true };
                    break;
                default:
                    return null;
            }
        }
        return options;
    }
}
