using System.Numerics;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>
/// Progress through the campaign and the coins of its enemies. The server does not see the fight: it believes what the stage
/// allows.
/// </summary>
internal sealed class StageRules : Feature
{
    private const int BossRound = 5;

    public StageRules(Rulebook rules) : base(rules)
    {
        AtLogin(player =>
        {
            player.Get<Campaign>().Kills = 0;
            player.Push(Game.StageMainProgress, player.Get<Campaign>().ToMessage());
        });
        On<C2SDefeatEnemy>(Game.StageDefeatEnemy, PayKills, refused: _ => new S2CDefeatEnemy());
        On<C2SPassStage>(Game.StageEndRound, EndRound, refused: _ => new S2CPassStage());
        Measures(Goal.StageCleared, (player, stage) => player.Get<Campaign>().Top >= Math.Max(stage, Campaign.FirstStage) ? 1 : 0);

        // The client counts the first stage as cleared from the start.
        Reaches(ConditionTypes.PassStage, player => Math.Max(player.Get<Campaign>().Top, Campaign.FirstStage));
        Reaches(ConditionTypes.EnterStage, player => Newest(player.Get<Campaign>()));
    }

    private S2CDefeatEnemy PayKills(Player player, C2SDefeatEnemy request)
    {
        var campaign = player.Get<Campaign>();
        Refusal.Unless(IsOpen(campaign, request.StageId));

        // Any wave's: the boss can be called while the last enemies of another round still fall.
        var enemies = Waves(request.StageId).SelectMany(wave => wave.EnemyList).ToList();
        Refusal.Unless(request.Enemys.All(enemies.Contains));

        // A round that was left half way begins again with all its enemies, so honest reports can go over it, too.
        int paid = Math.Min(request.Enemys.Count, enemies.Count - campaign.Kills);
        campaign.Kills += paid;

        var gold = BigInteger.Zero;
        foreach (int enemy in request.Enemys.Take(paid))
            gold += BigInteger.Parse(Tables.Get<MainStageEnemyConfigTable>().GetConfigItemById(enemy)!.GoldAbtain);
        player.Give(ItemId.Coin, player.Boosted(gold, AttrId.CoinAddPercent));
        player.Report(Goal.EnemiesDefeated, paid);
        return new S2CDefeatEnemy { Success = true };
    }

    private S2CPassStage EndRound(Player player, C2SPassStage request)
    {
        var campaign = player.Get<Campaign>();
        Refusal.Unless(IsOpen(campaign, request.StageId) && request.Round is >= 1 and <= BossRound);

        campaign.Stage = request.StageId;
        campaign.Round = request.Round;
        campaign.Failed = request.WasBeated;
        campaign.InCycle = request.InCycle;
        campaign.Kills = 0;
        if (request.Round == BossRound && !request.WasBeated)
            campaign.Top = Math.Max(campaign.Top, request.StageId);
        return new S2CPassStage { Success = true };
    }

    private bool IsOpen(Campaign campaign, int stage) => stage >= Campaign.FirstStage && stage <= Newest(campaign);

    /// <summary>The stage after the highest that was cleared, or the last one.</summary>
    private int Newest(Campaign campaign) =>
        campaign.Top == 0 ? Campaign.FirstStage : Math.Max(campaign.Top, Waves(campaign.Top).First().NextStage);

    private IEnumerable<MainStageConfig> Waves(int stage)
    {
        var table = Tables.Get<MainStageConfigTable>();
        for (int wave = 1; wave <= BossRound; wave++)
            yield return table.Find(stage, wave)!;
    }
}

internal sealed class Campaign : IPart
{
    public static string Key => "Campaign";

    public const int FirstStage = MainStageConfigTable.FirstStageId;

    public int Stage = FirstStage;
    public int Round;
    public bool Failed;
    public bool InCycle;
    public int Top;    // highest stage whose boss was beaten
    public int Kills;  // paid since the last round ended

    public S2CFightStage ToMessage() => new()
    {
        CurrentStageId = Stage,
        Round = Round,
        Failed = Failed,
        InCycle = InCycle,
        TopStageId = Top,
    };
}
