using System.Numerics;
using Kestrune.Client;
using Kestrune.Engine;
using Kestrune.GamePlay;

namespace Kestrune.Bot;

/// <summary>How the campaign goes, written down while the bot plays.</summary>
public sealed class Diary
{
    private double _lastOffer, _phaseBegan;
    private int _buyingMinute = -1;
    private BigInteger _unspent;
    private StagePhase _phase;

    public static BigInteger Power => GameRules.player?.Fight ?? 0;

    /// <summary>The number of the highest stage that was cleared.</summary>
    public static int Stage => MainStageMgr.Ins.TopStageId - MainStageMgr.firstStageId + 1;

    /// <summary>Seconds played.</summary>
    public double Seconds { get; private set; }

    /// <summary>The stages played, in order; the last one is not finished.</summary>
    public List<StageRecord> Stages { get; } = [];

    /// <summary>When the last round or boss was lost, and with what power.</summary>
    public (double Seconds, BigInteger Power) LastLoss { get; private set; }

    /// <summary>Whether his last defeat was the clock's doing.</summary>
    public bool WasOutlasted { get; private set; }

    /// <summary>The longest time of the campaign in which there was nothing to buy, in seconds.</summary>
    public double LongestWait { get; private set; }

    /// <summary>How many minutes brought something to buy.</summary>
    public int BuyingMinutes { get; private set; }

    /// <summary>How many levels he bought with the coins that had gathered while he was away.</summary>
    public int CatchUp { get; private set; }

    /// <summary>The coins that lay ready for him when he came.</summary>
    public BigInteger Gathered { get; private set; }

    public void BeginVisit() => (CatchUp, Gathered, _unspent) = (0, 0, 0);

    /// <summary>He has just collected so many coins. Only those of his first collection were there before he was.</summary>
    public void NoteGathered(BigInteger coins)
    {
        if (Gathered == 0) Gathered = _unspent = coins;
    }

    /// <summary>There is something that he could buy.</summary>
    public void NoteOffer()
    {
        LongestWait = Math.Max(LongestWait, Seconds - _lastOffer);
        if (_buyingMinute != (_buyingMinute = (int)(Seconds / 60))) BuyingMinutes++;
        _lastOffer = Seconds;
    }

    public void NoteUpgrade(BigInteger price)
    {
        if (_unspent > 0) CatchUp++;
        _unspent -= price;
        Stages[^1].Upgrades++;
    }

    public void Watch()
    {
        Seconds += Time.UnscaledDeltaTime;
        // No coins come in during a side fight, and nobody waits for them there.
        if (GameRules.GameMode is SideGameMode) _lastOffer += Time.UnscaledDeltaTime;
        if (GameRules.GameMode is not MainGameMode mode || mode.Phase == StagePhase.WaitFirst) return;
        if (Stages.Count == 0 || mode.StageId > Stages[^1].StageId) Stages.Add(new StageRecord(mode.StageId, Seconds));
        StageRecord stage = Stages[^1];
        stage.Seconds = Seconds - stage.ReachedAt;
        if (mode.Phase == StagePhase.BossBattle && GameRules.player?.heroEntity is { } hero)
            stage.LowestHealth = Math.Min(stage.LowestHealth, hero.GetHealthPercent());
        if (mode.Phase == _phase) return;

        bool wasBoss = _phase == StagePhase.BossBattle;
        if (wasBoss) (stage.BossSeconds, stage.Power) = (Seconds - _phaseBegan, (double)Power);
        (_phase, _phaseBegan) = (mode.Phase, Seconds);
        if (_phase == StagePhase.BossBattle) stage.LowestHealth = 1;
        if (_phase != StagePhase.CommonFailure) return;
        if (wasBoss) stage.LostBosses++;
        else stage.LostRounds++;
        LastLoss = (Seconds, Power);
        WasOutlasted = wasBoss && GameRules.player?.heroEntity is { } fighter && fighter.GetHealthPercent() > 0;
    }
}
