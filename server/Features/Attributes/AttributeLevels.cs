using System.Numerics;
using System.Text.Json.Nodes;

namespace Kestrune.Server;

/// <summary>The levels of the attributes that coins buy, by their keys.</summary>
internal sealed class AttributeLevels : IPart
{
    public static string Key => "AttributeLevels";

    public static Action<JsonObject>[] Upgrades => [PayBackUselessLevels, CountInParts, CountLessInParts];

    public Dictionary<string, int> Levels = [];

    /// <summary>Coins for levels that are no longer sold. They are paid at the next login.</summary>
    public BigInteger Owed;

    public int Of(string key) => Levels.GetValueOrDefault(key, 1);

    /// <summary>Both ladders once had 201 levels, of which the last did little or nothing.</summary>
    private static void PayBackUselessLevels(JsonObject attributes)
    {
        const int OldTop = 201;
        BigInteger owed = 0;
        foreach (var (key, top, firstPrice, priceGrowth) in new[] { ("critRate", 141, 40, 1.09), ("atkSpeed", 101, 50, 1.1) })
        {
            if (attributes["Levels"]?[key] is not { } stored || (int)stored <= top) continue;
            for (int level = top; level < Math.Min((int)stored, OldTop); level++)
                owed += (BigInteger)Math.Ceiling(firstPrice * Math.Pow(priceGrowth, level - 1));
            attributes["Levels"]![key] = top;
        }
        attributes[nameof(Owed)] = owed.ToString();
    }

    /// <summary>What was one level of the three long ladders from 400 on has become twelve, which together cost and give as much.</summary>
    private static void CountInParts(JsonObject attributes)
    {
        const int Whole = 400, OldTop = 700, Parts = 12;
        foreach (string key in new[] { "attack", "hp", "restoreHp" })
            if (attributes["Levels"]?[key] is { } stored && (int)stored > Whole)
                attributes["Levels"]![key] = Whole + (Math.Min((int)stored, OldTop) - Whole) * Parts;
    }

    /// <summary>Only the steps from 560 on still come in twelve parts. Whoever stands within one before that has it whole.</summary>
    private static void CountLessInParts(JsonObject attributes)
    {
        const int OldWhole = 400, Whole = 560, Parts = 12;
        foreach (string key in new[] { "attack", "hp", "restoreHp" })
        {
            if (attributes["Levels"]?[key] is not { } stored || (int)stored <= OldWhole) continue;
            int parts = (int)stored - OldWhole, joined = Math.Min(parts, (Whole - OldWhole) * Parts);
            attributes["Levels"]![key] = OldWhole + (joined + Parts - 1) / Parts + parts - joined;
        }
    }
}
