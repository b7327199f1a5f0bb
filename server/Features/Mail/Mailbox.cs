/*
 * Stores a player's letters and numbers them; expired ones stay in the list until the next Add, so
 * readers such as MailRules.Live must filter by Expires themselves.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Server;

/// <summary>A player's mails, the oldest first.</summary>
internal sealed class Mailbox : IPart
{
    public static string Key => "Mailbox";

    public static Action<JsonObject>[] Upgrades => [mailbox =>
    {
        foreach (var letter in mailbox["Letters"]?.AsArray() ?? [])
            letter!["Rewards"] = new JsonArray([.. letter["Rewards"]!.AsArray().Select(reward => (JsonNode)FinerUnits.RefineReward((string)reward!))]);
    }];

    public long LastId;
    public List<Letter> Letters = [];

    /// <summary>Gives it its id, and clears out what has expired.</summary>
    public void Add(Letter letter)
    {
        Letters.RemoveAll(old => old.Expires <= letter.Sent);
        // Ids only grow, so the mail list can sort by id to put the newest first.
        letter.Id = ++LastId;
        Letters.Add(letter);
    }

    public void Remove(ICollection<long> ids) => Letters.RemoveAll(letter => ids.Contains(letter.Id));
}
