using static Kestrune.Data.WeekSignInConfigTable;

namespace Kestrune.Server;

/// <summary>How far a player is in his week of sign-in rewards.</summary>
internal sealed class SignIn : IPart
{
    public static string Key => "SignIn";

    public int Taken;    // days of this week, 0 to 7
    public int LastDay;  // the game day of the last claim

    internal int Next => Taken % Days + 1;
}
