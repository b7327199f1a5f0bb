namespace Kestrune.GamePlay;

/// <summary>What is played. A dungeon names its own (<see cref="DungeonConfig.Mode"/>).</summary>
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
