namespace Kestrune.GamePlay;

/// <summary>Where the campaign's fight stands.</summary>
public enum StagePhase
{
    WaitFirst,
    NextStageFade,
    BackRoundFade,
    RoundGoing,
    RoundWin,
    BossFade,
    BossBattle,
    BossWin,
    CommonFailure,
}
