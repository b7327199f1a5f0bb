using System.Globalization;
using System.Numerics;
using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Buys the upgrade that the main quest asks for, or else the cheapest, as soon as there are coins for it.</summary>
internal sealed class AttributeHabit : Habit
{
    private static readonly string[] Attributes =
        ["attack", "hp", "restoreHp", "atkSpeed", "critRate", "critDmgPercent", "doubleHitRate", "tripleHitRate"];

    private static readonly Dictionary<Goal, string> Goals = new()
    {
        [Goal.AttackLevel] = "attack", [Goal.HealthLevel] = "hp", [Goal.RegenerationLevel] = "restoreHp",
        [Goal.AttackSpeedLevel] = "atkSpeed", [Goal.CriticalRateLevel] = "critRate",
    };

    // There is nearly always something to buy, so all others go first.
    public override int Order => 100;
    public override double Rest => 0;

    public override bool Act(CampaignBot bot)
    {
        string[] wanted = AskedFor() is { } asked ? [asked] : Attributes;
        if (Cheapest(wanted) is not { } offer || !PlayerMgr.Ins.EnoughCoin(offer.Cost))
        {
            if (Cheapest(Attributes) is not { } other || !PlayerMgr.Ins.EnoughCoin(other.Cost)) bot.Diary.NoteNothingToBuy();
            return false;
        }
        PlayerMgr.Ins.ReqPlayerUpAttr(offer.Key);
        bot.Diary.NoteUpgrade();
        return true;
    }

    public override string Report() =>
        string.Join(", ", Attributes.Select(key => $"{key} {PlayerMgr.Ins.GetAttrLevelByAttrKey(key)}"));

    private static string? AskedFor() => QuestMgr.Ins.mainQuest is { State: QuestState.Running } quest
        ? Goals.GetValueOrDefault(Enum.Parse<Goal>(MainQuestConfigTable.Ins.Find(quest.Id)!.CompleteId))
        : null;

    private static (string Key, string Cost)? Cheapest(string[] keys)
    {
        (string, string)? best = null;
        BigInteger least = 0;
        foreach (string key in keys)
        {
            PlayerMgr.Ins.GetLevelAttrByAttrKey(key, out _, out string cost);
            // The highest level has no price.
            if (!BigInteger.TryParse(cost, CultureInfo.InvariantCulture, out BigInteger price)) continue;
            if (best != null && price >= least) continue;
            if (InitConfigTable.Ins.GetAttrUnlock(key) is var (other, level) && PlayerMgr.Ins.GetAttrLevelByAttrKey(other) < level)
                continue;
            (best, least) = ((key, cost), price);
        }
        return best;
    }
}
