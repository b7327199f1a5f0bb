namespace Kestrune.Data;

/// <summary>Where a player stands with the reward for his first payment.</summary>
public static class FirstPayState
{
    public const int Unpaid = 0, Claimable = 1, Taken = 2;
}
