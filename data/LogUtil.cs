namespace Kestrune.Data;

/// <summary>
/// Where every part of the game writes its log lines. The program may point the three elsewhere; by default they go to
/// the console, and debug lines only when KESTRUNE_LOG is "debug".
/// </summary>
public static class LogUtil
{
    private static readonly bool Verbose = Environment.GetEnvironmentVariable("KESTRUNE_LOG") == "debug";

    public static Action<object> Debug = message => { if (Verbose) Console.WriteLine(message); };
    public static Action<object> Error = message => Console.Error.WriteLine("error: " + message);
    public static Action<object> Warn = message => Console.Error.WriteLine("warning: " + message);
}
