using System.Globalization;
using System.Numerics;
using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Buys the cheapest upgrade as soon as there are coins for it.</summary>
internal sealed class AttributeHabit : Habit
{
    private static readonly string[] Attributes =
        ["attack", "hp", "restoreHp", "atkSpeed", "critRate", "critDmgPercent", "doubleHitRate", "tripleHitRate"];

    // There is nearly always something to buy, so all others go first.
    public override int Order => 100;
    public override double Rest => 0;

    public override bool Act(CampaignBot bot)
    {
        if (Cheapest() is not { } offer || !PlayerMgr.Ins.EnoughCoin(offer.Cost)) return false;
        PlayerMgr.Ins.ReqPlayerUpAttr(offer.Key);
        bot.Diary.NoteUpgrade();
        return true;
    }

    public override string Report() => string.Join(", ", Attributes.Select(key => $"{key} {PlayerMgr.Ins.GetAttrLevelByAttrKey(key)}"));

    private static (string Key, string Cost)? Cheapest()
    {
        (string, string)? best = null;
        BigInteger least = 0;
        foreach (string key in Attributes)
        {
            PlayerMgr.Ins.GetLevelAttrByAttrKey(key, out _, out string cost);
            // The highest level has no price.
            if (!BigInteger.TryParse(cost, CultureInfo.InvariantCulture, out BigInteger price) || best != null && price >= least) continue;
            if (InitConfigTable.Ins.GetAttrUnlock(key) is var (other, level) && PlayerMgr.Ins.GetAttrLevelByAttrKey(other) < level) continue;
            (best, least) = ((key, cost), price);
        }
        return best;
    }
}
