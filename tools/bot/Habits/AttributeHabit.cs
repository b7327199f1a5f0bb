using System.Globalization;
using System.Numerics;
using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Buys the upgrade that the main quest asks for, or else the cheapest, as soon as there are coins for it.</summary>
internal sealed class AttributeHabit : Habit
{
    /// <summary>From here on a level of a long ladder is a twelfth of a step. He compares whole ones, or he would buy nothing else.</summary>
    private const int WholeSteps = 560, Parts = 12;

    private static readonly string[] Attributes =
        ["attack", "hp", "restoreHp", "atkSpeed", "critRate", "critDmgPercent", "doubleHitRate", "tripleHitRate"];

    private static readonly string[] LongLadders = ["attack", "hp", "restoreHp"], Health = ["hp", "restoreHp"];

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
        List<Offer> offers = [.. Attributes.Select(Find).OfType<Offer>()];
        if (offers.Exists(offer => offer.IsAffordable)) bot.Diary.NoteOffer();
        string? asked = AskedFor();
        Offer? best = offers.Where(offer => asked == null || offer.Key == asked).MinBy(offer => Weigh(offer, bot.Diary.WasOutlasted));
        if (best is not { IsAffordable: true }) return false;
        bot.Diary.NoteUpgrade(best.Price);
        PlayerMgr.Ins.ReqPlayerUpAttr(best.Key);
        return true;
    }

    public override string Report() =>
        string.Join(", ", Attributes.Select(key => $"{key} {PlayerMgr.Ins.GetAttrLevelByAttrKey(key)}"));

    private static string? AskedFor() => QuestMgr.Ins.mainQuest is { State: QuestState.Running } quest
        ? Goals.GetValueOrDefault(Enum.Parse<Goal>(MainQuestConfigTable.Ins.Find(quest.Id)!.CompleteId))
        : null;

    /// <summary>None for an attribute that is locked or at its highest level.</summary>
    private static Offer? Find(string key)
    {
        if (InitConfigTable.Ins.GetAttrUnlock(key) is var (other, level) && PlayerMgr.Ins.GetAttrLevelByAttrKey(other) < level) return null;
        PlayerMgr.Ins.GetLevelAttrByAttrKey(key, out _, out string cost);
        return BigInteger.TryParse(cost, CultureInfo.InvariantCulture, out BigInteger price) ? new Offer(key, cost, price) : null;
    }

    /// <summary>Health must be a bargain for somebody whose last boss was still standing when the time was up.</summary>
    private static BigInteger Weigh(Offer offer, bool wasOutlasted)
    {
        BigInteger price = offer.Price;
        if (LongLadders.Contains(offer.Key) && PlayerMgr.Ins.GetAttrLevelByAttrKey(offer.Key) >= WholeSteps) price *= Parts;
        return wasOutlasted && Health.Contains(offer.Key) ? price * 3 : price;
    }

    private sealed record Offer(string Key, string Cost, BigInteger Price)
    {
        public bool IsAffordable => PlayerMgr.Ins.EnoughCoin(Cost);
    }
}
