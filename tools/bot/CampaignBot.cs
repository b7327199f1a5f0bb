using System.Globalization;
using System.Numerics;
using Kestrune.Client;
using Kestrune.Data;
using Kestrune.GameEvent;
using Kestrune.GamePlay;

namespace Kestrune.Bot;

/// <summary>
/// Plays the campaign as somebody does who does not calculate: buys the cheapest upgrade as soon as there are coins for it,
/// and calls a lost boss again when the hero has become clearly stronger.
/// </summary>
public sealed class CampaignBot(HeadlessGame game)
{
    private const double TapInterval = 0.2;

    /// <summary>Power gained since the lost fight, in percent, before the boss is called again.</summary>
    private const int StrongerBy = 10;

    /// <summary>Everything that coins buy.</summary>
    public static readonly string[] Attributes =
        ["attack", "hp", "restoreHp", "atkSpeed", "critRate", "critDmgPercent", "doubleHitRate", "tripleHitRate"];

    private double _nextTap, _lastUpgrade, _phaseBegan;
    private BigInteger _powerAtLoss;
    private StagePhase _phase;

    /// <summary>The stages played, in order; the last one is not finished.</summary>
    public List<StageRecord> Stages { get; } = [];

    public int Upgrades { get; private set; }

    /// <summary>The longest time in which there was nothing to buy, in seconds.</summary>
    public double LongestWait { get; private set; }

    public static BigInteger Power => GameRules.player?.Fight ?? 0;

    public void Play(double seconds)
    {
        for (double end = game.Seconds + seconds; game.Seconds < end;)
        {
            game.Step();
            if (GameRules.GameMode is not MainGameMode mode || mode.Phase == StagePhase.WaitFirst) continue;
            Watch(mode);
            if (game.Seconds >= _nextTap) Buy();
            if (mode is { InCycle: true, Phase: StagePhase.RoundGoing } && Power * 100 >= _powerAtLoss * (100 + StrongerBy))
                EventDispatcher.TriggerEvent(EventID.MAINSTAGE_ENTER_BOSS);
        }
    }

    private void Watch(MainGameMode mode)
    {
        if (Stages.Count == 0 || mode.StageId > Stages[^1].StageId) Stages.Add(new StageRecord(mode.StageId, game.Seconds));
        StageRecord stage = Stages[^1];
        stage.Seconds = game.Seconds - stage.ReachedAt;
        if (mode.Phase == StagePhase.BossBattle && GameRules.player?.heroEntity is { } hero)
            stage.LowestHealth = Math.Min(stage.LowestHealth, hero.GetHealthPercent());
        if (mode.Phase == _phase) return;

        bool wasBoss = _phase == StagePhase.BossBattle;
        if (wasBoss) stage.BossSeconds = game.Seconds - _phaseBegan;
        (_phase, _phaseBegan) = (mode.Phase, game.Seconds);
        if (_phase == StagePhase.BossBattle) stage.LowestHealth = 1;
        if (_phase != StagePhase.CommonFailure) return;
        if (wasBoss) stage.LostBosses++;
        else stage.LostRounds++;
        _powerAtLoss = Power;
    }

    private void Buy()
    {
        _nextTap = game.Seconds + TapInterval;
        if (PlayerMgr.Ins.CurState > 0 || Cheapest() is not { } offer || !PlayerMgr.Ins.EnoughCoin(offer.Cost)) return;

        PlayerMgr.Ins.ReqPlayerUpAttr(offer.Key);
        LongestWait = Math.Max(LongestWait, game.Seconds - _lastUpgrade);
        _lastUpgrade = game.Seconds;
        Upgrades++;
        Stages[^1].Upgrades++;
    }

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
