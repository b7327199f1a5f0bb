using System.Numerics;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Tickets, entries, results and sweeps. The client fights; a result counts once, for the fight that was paid for.</summary>
internal sealed class DungeonRules : Feature
{
    private const int Zombie = DungeonConfigTable.Zombie, Raid = DungeonConfigTable.Hero;
    private const int OnlyZombieStage = Zombie + 1;

    /// <summary>Seconds within which the same entry is the second half of a double tap.</summary>
    private const int DoubleTap = 2;

    /// <summary>Far beyond any hero's damage, and short enough to count the zombie's levels in no time.</summary>
    private const int MostDigits = 200;

    public DungeonRules(Rulebook rules) : base(rules)
    {
        Lists(Game.StageDungeonList, List);
        On<C2SDungeonList>(Game.StageDungeonList, (player, _) => List(player));
        On<C2SEnterDungeon>(Game.StageEnterDungeon, Enter, refused: _ => new S2CEnterDungeon());
        On<C2SEndDungeon>(Game.StageDungeonFightEnd, End, refused: _ => new S2CEndDungeon());
        On<C2SSweepDungeon>(Game.StageSweepDungeon, Sweep, refused: _ => new S2CSweepDungeon());

        // Before the tickets are filled up, or they would be too many by the one that comes back.
        OnNewDay(player =>
        {
            if (!player.HasEntered) RefundBrokenOffFight(player);
        });
        foreach (DungeonConfig dungeon in Rows.Rows)
        {
            OnNewDay(player => Refill(player, dungeon));
            OnOpen(dungeon.Module, player => Refill(player, dungeon));
            Measures(Goal.DungeonLevel, dungeon.TypeId, player => PassedLevels(player, dungeon.TypeId));
            if (dungeon.PassCondition != 0)
                Reaches((ConditionTypes)dungeon.PassCondition, player => Of(player, dungeon.TypeId).PassedStage);
        }
        AtLogin(RefundBrokenOffFight);
        // A new member may sweep at once.
        OnPurchase(player => player.Resend(Game.StageDungeonList));

        Reaches(ConditionTypes.ChallengeHero, player => Of(player, Raid).EnteredStage);
        Reaches(ConditionTypes.ZombieHero, player => Of(player, Zombie).BestLevel);
    }

    private DungeonConfigTable Rows => Tables.Get<DungeonConfigTable>();

    private static Dungeons.Progress Of(Player player, int dungeonId) => player.Get<Dungeons>().Of(dungeonId);

    private static int PassedLevels(Player player, int dungeonId) => Math.Max(0, Of(player, dungeonId).PassedStage - dungeonId);

    /// <summary>Tickets that were bought on top of the daily ones stay.</summary>
    private static void Refill(Player player, DungeonConfig dungeon)
    {
        BigInteger missing = dungeon.TicketMax - player.Count(dungeon.TicketId);
        if (missing > 0) player.Give(dungeon.TicketId, missing);
        player.Resend(Game.StageDungeonList);
    }

    private S2CDungeonList List(Player player) => new()
    {
        CanSweep = player.Profile.IsMember ? 1 : 0,
        Dungeons = { Rows.Rows.Select(dungeon => Detail(player, dungeon, Of(player, dungeon.TypeId))) },
    };

    private DungeonDetail Detail(Player player, DungeonConfig dungeon, Dungeons.Progress progress) => new()
    {
        DungeonId = dungeon.TypeId,
        CurrentPassedStage = progress.PassedStage,
        RefreshTime = Clock.Tomorrow,
        RemainKeys = (int)BigInteger.Min(player.Count(dungeon.TicketId), int.MaxValue),
        DamageRecord = progress.BestDamage,
        BossLevelRecord = progress.BestLevel,
        EverChallengedBoss = progress.BestLevel > 0 ? 1 : 0,
        EnteredLastNLStage = progress.EnteredStage,
    };

    private DungeonConfig OpenDungeon(Player player, int dungeonId)
    {
        DungeonConfig? dungeon = Rows.Find(dungeonId);
        Refusal.Unless(dungeon != null);
        player.Require(dungeon.Module);
        return dungeon;
    }

    // ---- A fight

    private S2CEnterDungeon Enter(Player player, C2SEnterDungeon request)
    {
        DungeonConfig dungeon = OpenDungeon(player, request.DungeonId);
        int highest = Math.Min(PassedLevels(player, dungeon.TypeId) + 1, Rows.LevelCount(dungeon.TypeId));
        Refusal.Unless(request.StageId > dungeon.TypeId && request.StageId <= dungeon.TypeId + highest);

        var dungeons = player.Get<Dungeons>();
        bool isDoubleTap = dungeons.Open is { } open && open.StageId == request.StageId
            && Clock.Now - open.EnteredAt is >= 0 and <= DoubleTap;
        if (!isDoubleTap)
        {
            PayEntry(player, dungeon, request.AdId);
            dungeons.Open = new Dungeons.Fight(dungeon.TypeId, request.StageId, Clock.Now);
        }
        return new S2CEnterDungeon { Success = true };
    }

    private static void PayEntry(Player player, DungeonConfig dungeon, int advertId)
    {
        if (advertId != 0) BuyTicket(player, dungeon, advertId);
        Refusal.Unless(player.Count(dungeon.TicketId) >= dungeon.TicketCost, Tip.NotEnoughTickets);
        // The raid takes its ticket when the team has been chosen.
        if (dungeon.TypeId != Raid) player.Pay(dungeon.TicketId, dungeon.TicketCost);
    }

    /// <summary>An advert pays by way of a ticket, so that it is not lost to one who turns back at the raid's team.</summary>
    private static void BuyTicket(Player player, DungeonConfig dungeon, int advertId)
    {
        Refusal.Unless(advertId == dungeon.Advert);
        // The raid is swept by entering it, and a sweep shows no advert to whoever need not watch.
        bool isSkipped = dungeon.TypeId == Raid && !AdvertRules.CanSpend(player, advertId) && AdvertRules.TrySkip(player, advertId, 1);
        if (!isSkipped) AdvertRules.Spend(player, advertId);
        player.Give(dungeon.TicketId, dungeon.TicketCost);
    }

    /// <summary>A fight does not outlast its login, so he gets the entry back. Only the raid can be resumed.</summary>
    private void RefundBrokenOffFight(Player player)
    {
        var dungeons = player.Get<Dungeons>();
        if (dungeons.Open is not { DungeonId: not Raid } open || Rows.Find(open.DungeonId) is not { } dungeon) return;
        player.Give(dungeon.TicketId, dungeon.TicketCost);
        dungeons.Open = null;
    }

    private S2CEndDungeon End(Player player, C2SEndDungeon report)
    {
        var dungeons = player.Get<Dungeons>();
        // Without a tip: the client tells a report again when it lost the link before the answer.
        if (dungeons.Open is not { } open) return new S2CEndDungeon();
        Refusal.Unless((open.DungeonId, open.StageId) == (report.DungeonId, report.StageId) && open.DungeonId != Raid);
        dungeons.Open = null;
        player.Report(Goal.DungeonRuns, of: open.DungeonId);

        return new S2CEndDungeon { Success = true, ShowItems = { open.DungeonId == Zombie ? Score(player, report) : Win(player, report) } };
    }

    private List<ShowItem> Win(Player player, C2SEndDungeon report)
    {
        if (!report.Win) return [];
        DungeonStage? stage = DungeonStage.Find(Tables, report.StageId);
        Refusal.Unless(stage != null && stage.Waves.SelectMany(wave => wave).Order().SequenceEqual(report.Enemys.Order()));
        Dungeons.Progress progress = Of(player, report.DungeonId);
        progress.PassedStage = Math.Max(progress.PassedStage, report.StageId);
        return player.Give(Rows.Find(report.DungeonId)!.ShowIcon, stage.Reward);
    }

    /// <summary>A fight that was given up names neither damage nor level.</summary>
    private List<ShowItem> Score(Player player, C2SEndDungeon report)
    {
        if (report is { DamageRecord: "", BossLevelRecord: 0 }) return [];
        Refusal.Unless(report.DamageRecord.Length is > 0 and <= MostDigits && report.DamageRecord.All(char.IsAsciiDigit));
        var damage = BigInteger.Parse(report.DamageRecord);
        ZombieStageConfig stage = Tables.Get<ZombieStageConfigTable>().Find(report.StageId)!;
        int level = report.BossLevelRecord;
        Refusal.Unless(level >= 1 && level <= ZombieLevel.First(Tables, stage)?.After(damage, Tables, stage, out _).Number);
        Refusal.Unless(report.Enemys.Count == 0 || report.Enemys.SequenceEqual([ZombieRow(level).TypeId]));

        Dungeons.Progress progress = Of(player, Zombie);
        if (!BigInteger.TryParse(progress.BestDamage, out BigInteger best) || damage > best) progress.BestDamage = damage.ToString();
        progress.BestLevel = Math.Max(progress.BestLevel, level);
        return GiveForZombie(player, level, times: 1);
    }

    private ZombieBossConfig ZombieRow(int level) =>
        Tables.Get<ZombieBossConfigTable>().FindOrLast(LevelKey.Of(OnlyZombieStage, level));

    private List<ShowItem> GiveForZombie(Player player, int level, int times)
    {
        ZombieBossConfig row = ZombieRow(level);
        return player.Give(ItemText.Parse([.. row.otherReward ?? [], .. row.traitPoint ?? []]).Times(times)).Merged();
    }

    // ---- A sweep

    private S2CSweepDungeon Sweep(Player player, C2SSweepDungeon request)
    {
        DungeonConfig dungeon = OpenDungeon(player, request.DungeonId);
        int times = request.SweepTimes;
        Refusal.Unless(player.Profile.IsMember && dungeon.TypeId != Raid && times >= 1);

        int byTicket = (int)BigInteger.Min(times, player.Count(dungeon.TicketId) / dungeon.TicketCost);
        player.Pay(dungeon.TicketId, (long)byTicket * dungeon.TicketCost);
        Refusal.Unless(times == byTicket || AdvertRules.TrySkip(player, dungeon.Advert, times - byTicket), Tip.NotEnoughTickets);
        player.Report(Goal.DungeonRuns, times, of: dungeon.TypeId);
        return new S2CSweepDungeon { Success = true, ShowItems = { RepeatBest(player, dungeon, times) } };
    }

    private List<ShowItem> RepeatBest(Player player, DungeonConfig dungeon, int times)
    {
        Dungeons.Progress progress = Of(player, dungeon.TypeId);
        if (dungeon.TypeId == Zombie && progress.BestLevel > 0) return GiveForZombie(player, progress.BestLevel, times);

        DungeonStage? best = DungeonStage.Find(Tables, progress.PassedStage);
        Refusal.Unless(best != null);
        return player.Give(dungeon.ShowIcon, best.Reward * times);
    }
}
