namespace Kestrune.Client;

/// <summary>The player's hero facing the champion of the next battle.</summary>
public sealed class Versus : UIParts
{
    public FigureImage challenger = null!, champion = null!;

    protected override void OnEnable()
    {
        challenger.Figure = LeagueFigures.Hero(HeroMgr.Ins.Dresses);
        champion.Figure = LeagueFigures.Champion(LeagueMgr.Ins.LeagueBattleId);
    }
}
