namespace Kestrune.Engine;

public enum LogLevel { Debug, Warning, Error }

/// <summary>The engine's log. Lines keep their colour tags for the overlay; the console gets plain text.</summary>
public static class Log
{
    /// <summary>Hears every line, from the thread that wrote it.</summary>
    public static event Action<LogLevel, string>? Written;

    /// <summary>Off for players; KESTRUNE_LOG=debug turns it on.</summary>
    public static bool ShowDebug { get; set; } = Environment.GetEnvironmentVariable("KESTRUNE_LOG") == "debug";

    /// <summary>Where plain lines go.</summary>
    public static Action<string> Output { get; set; } = Console.Error.WriteLine;

    public static void Debug(object? message) => Write(LogLevel.Debug, message);
    public static void Warn(object? message) => Write(LogLevel.Warning, message);
    public static void Error(object? message) => Write(LogLevel.Error, message);

    private static void Write(LogLevel level, object? message)
    {
        string line = message?.ToString() ?? "";
        if (level != LogLevel.Debug || ShowDebug)
            Output($"{level switch { LogLevel.Error => "error", LogLevel.Warning => "warning", _ => "debug" }}: {RichText.Strip(line)}");
        Written?.Invoke(level, line);
    }
}
