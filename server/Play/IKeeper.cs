using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>A feature that holds items itself, instead of the bag.</summary>
internal interface IKeeper
{
    /// <summary>How many the player has; as many can be paid with.</summary>
    long Count(Player player, int itemId);

    /// <summary>Takes in a gift of one or more, and answers with what the player is to see of it.</summary>
    List<ShowItem> Add(Player player, int itemId, int count);

    /// <summary>Takes a payment that the player can afford. Most things that are kept cannot be paid with.</summary>
    void Take(Player player, int itemId, int count) => throw new Refusal(Tip.NotFulfilled);
}
