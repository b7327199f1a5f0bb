using System.Numerics;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>
/// Progress through the campaign and the coins of its enemies. The server does not see the fight: it believes what the stage
/// and the <see cref="KillPace"/> allow.
/// </summary>
internal sealed class StageRules : Feature
{
    private const int BossRound = MainStageConfigTable.BossRound;

    public StageRules(Rulebook rules) : base(rules)
    {
        Lists(Game.StageMainProgress, player => Progress(player.Get<Campaign>()));
        On<C2SDefeatEnemy>(Game.StageDefeatEnemy, PayKills, refused: _ => new S2CDefeatEnemy());
        On<C2SPassStage>(Game.StageEndRound, EndRound, refused: _ => new S2CPassStage());
        Measures(Goal.StageCleared, (player, stage) => player.Get<Campaign>().Top >= Math.Max(stage, Campaign.FirstStage) ? 1 : 0);

        // The client counts the first stage as cleared from the start.
        Reaches(ConditionTypes.PassStage, player => Math.Max(player.Get<Campaign>().Top, Campaign.FirstStage));
        Reaches(ConditionTypes.EnterStage, player => Newest(player.Get<Campaign>()));
    }

    private MainStageConfigTable Stages => Tables.Get<MainStageConfigTable>();

    private S2CDefeatEnemy PayKills(Player player, C2SDefeatEnemy request)
    {
        if (!Admits(player, request.StageId)) return new S2CDefeatEnemy();

        // Any wave's: the boss can be called while the last enemies of another round still fall.
        var living = Enumerable.Range(1, BossRound).SelectMany(wave => Stages.Find(request.StageId, wave)!.EnemyList)
            .CountBy(enemy => enemy).ToDictionary();
        Refusal.Unless(request.Enemys.All(living.ContainsKey));

        var paid = player.Get<Campaign>().PaidKills;
        BigInteger stageWorth = living.Aggregate(BigInteger.Zero, (sum, kind) => sum + kind.Value * WorthOf(kind.Key)), coins = 0;
        foreach (var (enemy, reported) in request.Enemys.CountBy(enemy => enemy))
        {
            // A round that was left half way begins again with all its enemies, so honest reports can go over it, too.
            int possible = Math.Clamp(living[enemy] - paid.GetValueOrDefault(enemy), 0, reported);
            int kills = player.Get<KillPace>().Allow(possible, WorthOf(enemy), stageWorth, Clock.Now);
            paid[enemy] = paid.GetValueOrDefault(enemy) + kills;
            coins += kills * WorthOf(enemy);
            player.Report(Goal.EnemiesDefeated, kills);
        }
        player.Give(ItemId.Coin, player.Boosted(coins, AttrId.CoinAddPercent));
        return new S2CDefeatEnemy { Success = true };
    }

    private BigInteger WorthOf(int enemy) => BigInteger.Parse(Tables.Get<MainStageEnemyConfigTable>().Find(enemy)!.GoldAbtain);

    private S2CPassStage EndRound(Player player, C2SPassStage request)
    {
        Refusal.Unless(request.Round is >= 1 and <= BossRound);
        if (!Admits(player, request.StageId)) return new S2CPassStage();

        var campaign = player.Get<Campaign>();
        campaign.Stage = request.StageId;
        campaign.Round = request.Round;
        campaign.Failed = request.WasBeated;
        campaign.InCycle = request.InCycle;
        campaign.PaidKills.Clear();
        if (request.Round == BossRound && !request.WasBeated)
            campaign.Top = Math.Max(campaign.Top, request.StageId);
        return new S2CPassStage { Success = true };
    }

    /// <summary>
    /// The fight does not wait for answers, so a client is ahead once a victory got lost on the way or could not be stored. It
    /// then hears where the campaign stands here, and tells what is missing.
    /// </summary>
    private bool Admits(Player player, int stage)
    {
        Refusal.Unless(stage >= Campaign.FirstStage && stage <= LastStage);
        if (stage <= Newest(player.Get<Campaign>())) return true;

        player.Resend(Game.StageMainProgress);
        return false;
    }

    private int LastStage => Stages.Rows[^1].StageId;

    /// <summary>The stage after the highest that was cleared, or the last one.</summary>
    private int Newest(Campaign campaign) => Math.Clamp(campaign.Top + 1, Campaign.FirstStage, LastStage);

    private S2CFightStage Progress(Campaign campaign) => new()
    {
        CurrentStageId = Math.Min(campaign.Stage, LastStage),
        Round = campaign.Round,
        Failed = campaign.Failed,
        InCycle = campaign.InCycle,
        TopStageId = Math.Min(campaign.Top, LastStage),
    };
}
