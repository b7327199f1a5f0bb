/*
 * Judges the benches' figures: AtMost and AtLeast decide between met and missed, and Tell prints
 * the row and notes a miss. A miss lets the measure go on, and Program turns IsMissed into the
 * exit code after it; Fail ends the process at once.
 */
namespace Kestrune.Bench;

/// <summary>Prints each figure beside its limit, and remembers whether any was beyond it.</summary>
internal static class Budget
{
    public const string DetailsSwitch = "--details";

    private static readonly bool _showsDetails = Environment.GetCommandLineArgs().Contains(DetailsSwitch);

    public static bool IsMissed { get; private set; }

    /// <summary>
    /// The limit itself still passes: 0 bytes meet a limit of 0.
    /// </summary>
    public static void AtMost(double limit, string unit, string what, double measured, string remark = "") =>
        Tell(measured <= limit, what, $"{measured:0.##} {unit}", $"at most {limit}", remark);

    public static void AtLeast(double limit, string unit, string what, double measured, string remark = "") =>
        Tell(measured >= limit, what, $"{measured:0.##} {unit}", $"at least {limit}", remark);

    public static void Fail(string why)
    {
        Console.WriteLine($"FAILED {why}");
        Environment.Exit(1);
    }

    /// <summary>For whoever looks for the cause.</summary>
    public static void Detail(string line)
    {
        if (_showsDetails) Console.WriteLine($"         {line}");
    }

    private static void Tell(bool isMet, string what, string measured, string limit, string remark)
    {
        // Once set it stays, so a later figure that is met can't hide a miss.
        IsMissed |= !isMet;
        Console.WriteLine($"{(isMet ? "ok" : "MISSED"),-6} {what,-54} {measured,14}  {limit,-13} {remark}");
    }
}
