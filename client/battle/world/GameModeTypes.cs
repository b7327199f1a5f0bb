namespace Kestrune.GamePlay;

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
