/*
 * Keeps each player's QuestLog in step with the quest lists that features offer. After a change,
 * Follow hands out new quests, measures the running ones and pushes what differs. Claim marks
 * quests as taken and lets their list pay. A new day or week removes entries, and the next Follow
 * hands those quests out again. Messages are built from the log, so Follow has to come before
 * them.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>What all lists of quests have in common: progress, claims, and what the client hears of them.</summary>
internal sealed class QuestRules : Feature
{
    /// <summary>The client asks for the others.</summary>
    private static readonly int[] ToldAtLogin = [QuestSource.Main, QuestSource.Daily, QuestSource.HeroDiary];

    /// <summary>
    /// By source, and sorted, so lists are followed in rising order of source.
    /// </summary>
    private readonly SortedDictionary<int, QuestList> _lists;

    public QuestRules(Rulebook rules) : base(rules)
    {
        _lists = rules.QuestLists;
        Lists(Game.QuestModuleList, player => Whole(player, ToldAtLogin));
        AfterChange(player =>
        {
            foreach (var list in _lists.Values) Follow(player, list);
        });
        OnNewDay(player => Renew(player, Period.Day));
        OnNewWeek(player => Renew(player, Period.Week));
        On<C2SQuestTypeInfo>(Game.QuestModuleList, List);
        On<C2SQuestReward>(Game.QuestModuleReward, Claim);
        OnGm("addQuestProgress", AddProgress);
    }

    // ---- Progress

    /// <summary>Hands out what is new, measures what runs, and tells the client of both.</summary>
    private static void Follow(Player player, QuestList list)
    {
        var entries = player.Get<QuestLog>().Of(list.Source);
        // Fixed as a list before the entries change, because a chain works out its current quest
        // from those same entries.
        var quests = list.Current(player).ToList();
        // Also a list: evaluated later, it would find the new entries and come out empty.
        var handedOut = quests.Where(quest => !entries.ContainsKey(quest.Id)).ToList();
        // With 120 enemies already defeated the offset is -120, so a total of 130 shows as 10.
        foreach (var quest in handedOut)
            entries[quest.Id] = new QuestEntry { Offset = quest.CountsFromHandOut ? -player.Progress(quest.Goal, quest.Of) : 0 };
        // A chain keeps only its newest entry. Nothing unpaid is lost, as the next quest comes
        // only after the one before is taken.
        if (list is QuestChain && handedOut is [var next]) entries.Remove(next.Id - 1);

        // Follow stands first so that new quests are measured too, and ToList runs it even where
        // the board's branch ignores the result.
        var changed = quests.Where(quest => entries[quest.Id].Follow(player, quest) || handedOut.Contains(quest)).ToList();

        // The next quest of a chain is an update: only that has the client look at its gates.
        if (list is QuestBoard && handedOut.Count > 0)
            player.PushAfterReply(Game.QuestModuleList, new S2CQuestTypeInfo { QuestTypeDtos = { ToMessage(player, list) } });
        else
            Tell(player, list, changed);
    }

    /// <summary>
    /// Removes an entry whatever its state, so a reward not claimed in time lapses with its period.
    /// </summary>
    private void Renew(Player player, Period period)
    {
        foreach (var list in _lists.Values)
            foreach (var quest in list.Current(player).Where(quest => quest.Period == period))
                player.Get<QuestLog>().Of(list.Source).Remove(quest.Id);
    }

    private void AddProgress(Player player, Func<string, string?> parameter)
    {
        int Number(string name) => int.Parse(parameter(name) ?? "");
        Refusal.Unless(player.Get<QuestLog>().Of(Number("questType")).TryGetValue(Number("questId"), out var entry));
        // Goes to the offset, since Follow works out Progress anew each time and would overwrite a
        // change made there.
        entry.Offset += Number("progress");
    }

    // ---- Requests

    private S2CQuestTypeInfo List(Player player, C2SQuestTypeInfo request)
    {
        // A list may go by the clock, which changes nothing that would have been followed.
        var sources = request.SourceType.Distinct().ToList();
        foreach (int source in sources.Where(_lists.ContainsKey)) Follow(player, _lists[source]);
        return Whole(player, sources);
    }

    private S2CQuestReward Claim(Player player, C2SQuestReward request)
    {
        Refusal.Unless(_lists.TryGetValue(request.SourceType, out var list));
        bool takesAll = request is { SourceType: QuestSource.HeroDiary, QuestId: QuestSource.AllQuests };
        var entries = player.Get<QuestLog>().Of(list.Source);
        int StateOf(int id) => entries.GetValueOrDefault(id)?.State ?? 0;
        // Listed before any state changes, because a chain moves on to its next quest once this
        // one is taken.
        var claimed = list.Current(player)
            .Where(quest => (takesAll || quest.Id == request.QuestId) && StateOf(quest.Id) == QuestState.Claimable).ToList();
        // A chain drops its older entries, so the id has to tell: at quest 5, a claim for 3 was
        // already taken.
        bool isPast = list is QuestChain chain && request.QuestId < chain.Reached(player).Id;
        bool wasTaken = isPast || StateOf(request.QuestId) == QuestState.Taken;
        Refusal.Unless(claimed.Count > 0, wasTaken ? Tip.AlreadyTaken : Tip.NotFulfilled);

        // Comes before Tell and Pay, so the message carries the new state and a repeated claim
        // finds nothing claimable.
        foreach (var quest in claimed) entries[quest.Id].State = QuestState.Taken;
        Tell(player, list, claimed);
        var rewards = claimed.SelectMany(quest => list.Pay(player, quest.Id)).Merged();
        return new S2CQuestReward { SourceType = request.SourceType, QuestId = request.QuestId, Rewards = { rewards } };
    }

    // ---- Messages

    private static void Tell(Player player, QuestList list, List<Quest> quests)
    {
        if (quests.Count == 0) return;
        player.PushAfterReply(Game.QuestInstanceUpdate, new S2CQuestUpdate { QuestDtos = { ToMessages(player, list, quests) } });
    }

    /// <summary>A source that no feature has stated is an empty list.</summary>
    private S2CQuestTypeInfo Whole(Player player, IEnumerable<int> sources) => new()
    {
        QuestTypeDtos =
        {
            sources.Select(source =>
                _lists.TryGetValue(source, out var list) ? ToMessage(player, list) : new QuestTypeDto { SourceType = source }),
        },
    };

    private static QuestTypeDto ToMessage(Player player, QuestList list) =>
        new() { SourceType = list.Source, QuestDtos = { ToMessages(player, list, list.Current(player)) } };

    /// <summary>
    /// Throws if a quest has no entry yet, which is why Follow must have handed it out first.
    /// </summary>
    private static IEnumerable<QuestDto> ToMessages(Player player, QuestList list, IEnumerable<Quest> quests) =>
        quests.Select(quest => player.Get<QuestLog>().Of(list.Source)[quest.Id].ToMessage(list.Source, quest));
}
