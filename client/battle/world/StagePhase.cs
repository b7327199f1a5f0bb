namespace Kestrune.GamePlay;

/// <summary>
/// Where the campaign's fight stands. A stage goes NextStageFade, RoundGoing, RoundWin, BossFade, BossBattle, BossWin; a defeat
/// leads over CommonFailure and BackRoundFade to RoundGoing.
/// </summary>
public enum StagePhase
{
    WaitFirst,      // for the main screen
    NextStageFade,
    BackRoundFade,
    RoundGoing,     // all four common rounds
    RoundWin,       // the fourth is won
    BossFade,
    BossBattle,
    BossWin,
    CommonFailure,  // any defeat; the battle stands still
}
