using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Server;

/// <summary>Ends a request that breaks a rule: the player sees the tip, and nothing the request did remains.</summary>
/// <param name="tip">A common <see cref="Tip"/>, or one of the feature's own enum.</param>
internal sealed class Refusal(Enum tip) : Exception(tip.ToString())
{
    public int TipId => Convert.ToInt32(tip);

    public static void Unless([DoesNotReturnIf(false)] bool allowed, Enum? tip = null)
    {
        if (!allowed) throw new Refusal(tip ?? Tip.NotFulfilled);
    }
}
