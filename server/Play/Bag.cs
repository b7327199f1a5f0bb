namespace Kestrune.Server;

/// <summary>Counts of everything that stacks. Coins and diamonds are in the <see cref="Profile"/>.</summary>
internal sealed class Bag
{
    public Dictionary<int, long> Items = [];
}
