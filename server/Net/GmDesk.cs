using Microsoft.AspNetCore.Http;

namespace Kestrune.Server;

/// <summary>Lets a play tester who knows name and password run one of the features' GM acts on a player.</summary>
internal sealed class GmDesk(Gate gate, Rulebook rules, string user, string password)
{
    /// <summary>Answers with the HTTP status.</summary>
    public int Answer(IQueryCollection query)
    {
        // Both are always compared, so that the time taken does not tell which was wrong.
        bool isKnown = Secret.Matches(user, query["username"]) & Secret.Matches(password, query["passwd"]);
        if (!isKnown) return StatusCodes.Status403Forbidden;

        bool isDone = long.TryParse(query["account"], out long account) &&
            rules.GmActs.TryGetValue(query["act"].ToString(), out var act) &&
            gate.Act(account, player => Run(act, player, query));
        return isDone ? StatusCodes.Status200OK : StatusCodes.Status400BadRequest;
    }

    /// <summary>A mistyped number is the tester's fault, and no error for the log.</summary>
    private static void Run(GmAct act, Player player, IQueryCollection query)
    {
        try
        {
            act(player, name => query[name]);
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            throw new Refusal(Tip.Failed);
        }
    }
}
