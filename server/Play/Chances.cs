namespace Kestrune.Server;

/// <summary>The draws that rules make, beside those that every <see cref="Random"/> has.</summary>
internal static class Chances
{
    public static T Pick<T>(this Random chance, IReadOnlyList<T> choices) => choices[chance.Next(choices.Count)];

    /// <summary>Each is as likely as its share of all weights; one without weight never comes.</summary>
    public static T Pick<T>(this Random chance, IEnumerable<T> choices, Func<T, double> weight)
    {
        var possible = choices.Where(choice => weight(choice) > 0).ToList();
        double left = chance.NextDouble() * possible.Sum(weight);
        foreach (var choice in possible)
            if ((left -= weight(choice)) < 0)
                return choice;
        return possible[^1];  // rounding may leave a trace over
    }
}
