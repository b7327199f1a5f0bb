using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Server;

/// <summary>Ends a request that breaks a rule: the player sees the tip, and nothing the request did remains.</summary>
internal sealed class Refusal(Tip tip) : Exception(tip.ToString())
{
    public Tip Tip => tip;

    public static void Unless([DoesNotReturnIf(false)] bool allowed, Tip tip = Tip.NotFulfilled)
    {
        if (!allowed) throw new Refusal(tip);
    }
}
