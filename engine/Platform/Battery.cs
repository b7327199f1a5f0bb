using System.Globalization;

namespace Kestrune.Engine;

/// <summary>The machine's battery, where the system tells of one.</summary>
public static class Battery
{
    private const string Folder = "/sys/class/power_supply";

    private static readonly string? _file = Directory.Exists(Folder)
        ? Directory.GetDirectories(Folder, "BAT*").Select(battery => Path.Combine(battery, "capacity")).FirstOrDefault(File.Exists)
        : null;

    /// <summary>Its charge from 0 to 1; none when it is unknown.</summary>
    public static float? Level
    {
        get
        {
            if (_file == null) return null;
            try { return int.TryParse(File.ReadAllText(_file), CultureInfo.InvariantCulture, out int percent) ? percent / 100f : null; }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }
        }
    }
}
