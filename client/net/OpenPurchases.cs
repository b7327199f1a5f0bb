using Kestrune.Protocol;

namespace Kestrune.Network;

/// <summary>
/// Requests that cost something and have no answer yet. The same one again is a second tap on a button that still shows
/// the old price, and must not buy twice.
/// </summary>
internal sealed class OpenPurchases
{
    /// <summary>One lost request must not lock its button for good.</summary>
    private const int MostSeconds = 10;

    /// <summary>What is bought again and again by holding a button waits at its manager's <see cref="BusyFlag"/> instead.</summary>
    private static readonly HashSet<Game> Costly =
    [
        Game.ShopBuy, Game.ShopRefresh, Game.SummonLottery, Game.HeroBuy, Game.SuppliesRandom, Game.CollectionUpgrade,
        Game.TreasureBuy, Game.TreasureLevelUp, Game.NecklaceStrengthening, Game.StarUpgrade, Game.StarProduceAccelerate,
        Game.ResearchEntryLevelUp, Game.ResearchAccelerate, Game.MiningExcavateBlock,
        Game.StageEnterDungeon, Game.StageSweepDungeon, Game.StageNecklaceDungeonEventRefresh, Game.LeaguesSeasonEnterFight,
        Game.AdWatched, Game.WheelTurn, Game.BlessingReceive, Game.StageFightSpeedUp,
        Game.ChestIdleRewardGain, Game.ChestCatchFlyingChests,
    ];

    private readonly List<(ByteBuf Request, double Since)> _open = [];

    /// <summary>False for the repetition of one that is open.</summary>
    public bool Admit(ByteBuf request) => !Costly.Contains((Game)request.BufType) || TryOpen(request);

    private bool TryOpen(ByteBuf request)
    {
        _open.RemoveAll(open => Time.UnscaledNow - open.Since > MostSeconds);
        if (_open.Exists(open => open.Request.IsSameAs(request))) return false;
        _open.Add((request, Time.UnscaledNow));
        return true;
    }

    /// <summary>A tip is how the server refuses, and it does not say what.</summary>
    public void Hear(Game code)
    {
        for (int i = _open.Count - 1; i >= 0; i--)
            if (code == Game.TipsInfo || code == AnswerTo((Game)_open[i].Request.BufType)) _open.RemoveAt(i);
    }

    public void Clear() => _open.Clear();

    private static Game AnswerTo(Game request) => request == Game.ShopRefresh ? Game.ShopList : request;
}
