namespace Kestrune.GamePlay;

/// <summary>Where a raid stands. The three ends of a fight each wait for the server's word on the layer.</summary>
public enum HeroStagePhase
{
    /// <summary>The player chooses his team or an event.</summary>
    None,
    WaitBattle,
    Battle,
    BattleWin,
    BattleLose,
    BattleEscape,

    /// <summary>The run is over and its result shows.</summary>
    Reward,
}
