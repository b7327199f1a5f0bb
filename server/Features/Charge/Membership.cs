namespace Kestrune.Server;

/// <summary>The game day on which a member had his last reward.</summary>
internal sealed class Membership : IPart
{
    public static string Key => "Membership";

    public int RewardDay;
}
