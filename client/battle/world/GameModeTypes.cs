namespace Kestrune.GamePlay;

/// <summary>The campaign, the four dungeons in their order, the raid and the league.</summary>
public enum GameModeTypes
{
    MainGame,
    BossGo,
    MoneyGame,
    Suppliestage,
    ZombieStage,
    HeroStage,
    LeagueStage,
}
