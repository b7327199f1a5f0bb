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

    /// <summary>
    /// For a reply that carries its own tip: 0, or why the act was refused. Nothing is undone then, so the act has to check all
    /// before it changes anything.
    /// </summary>
    public static int CodeOf(Action act)
    {
        try
        {
            act();
            return 0;
        }
        catch (Refusal refusal)
        {
            return refusal.TipId;
        }
    }
}
