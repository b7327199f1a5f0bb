namespace Kestrune.Bot;

/// <summary>Something that the game owes its player, with each case in which it was broken.</summary>
public sealed record Promise(string What, IEnumerable<string> Breaches)
{
    private const int BreachesShown = 6;

    public Promise(string what, bool isKept, string seen) : this(what, isKept ? [] : [seen]) { }

    /// <summary>Prints them all, and answers with the program's exit code.</summary>
    public static int Judge(IEnumerable<Promise> promises)
    {
        int code = 0;
        foreach (Promise promise in promises)
        {
            List<string> breaches = [.. promise.Breaches.Distinct()];
            string cases = string.Join("; ", breaches.Take(BreachesShown)) + (breaches.Count > BreachesShown ? "; ..." : "");
            Console.WriteLine(breaches.Count == 0 ? $"  ok   {promise.What}" : $"  FAIL {promise.What}: {cases}");
            if (breaches.Count > 0) code = 1;
        }
        return code;
    }
}
