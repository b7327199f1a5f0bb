/*
 * Names the numbers that callers hand to SoundMgr.PlayByAudioId, which looks up the AudioConfig
 * row with that id and takes the clip path from it. The row's type decides between cross-faded
 * music and an overlapping effect, so neither the group here nor the size of the number does. An
 * id without a row logs an error and plays nothing.
 */
namespace Kestrune.Client;

/// <summary>The rows of AudioConfig that code plays, each named after its clip. Skills and enemies name theirs in their rows.</summary>
public static class SoundId
{
    public const int MusicMain = 1001;
    public const int MusicLogin = 1002;

    // Windows
    public const int Click = 2001;
    public const int Refuse = 2002;
    public const int Close = 2003;
    public const int RewardOne = 2004;
    public const int RewardMany = 2005;
    public const int RevealItem = 2006;
    public const int Fly = 2007;
    public const int LevelUp = 2008;
    public const int Refresh = 2009;
    public const int Reveal = 2010;
    public const int NewHero = 2011;
    public const int QuestDone = 2012;
    public const int DialogOpen = 2013;
    public const int DialogClose = 2014;
    public const int Unlock = 2015;
    public const int Wheel = 2016;
    public const int BossWarning = 2017;
    public const int MineBomb = 2018;
    public const int MineEarth = 2019;
    public const int MineStone = 2020;
    public const int MineDrill = 2021;
    public const int MinePickaxe = 2022;
    /// <summary>
    /// The groups don't split the numbers into ranges: 2055 to 2057 stand here, while 2058 belongs
    /// to the fight. Look through both before giving out a number.
    /// </summary>
    public const int StarUp = 2055;
    public const int PowerUp = 2056;
    public const int Chest = 2057;

    // The fight
    public const int CommandoStrike = 2025;
    public const int Explosion = 2032;
    public const int Punch = 2033;
    public const int HeroFall = 2038;
    public const int Thunder = 2040;
    public const int BombDrop = 2043;
    public const int Summon = 2045;
    public const int Sting = 2046;
    public const int Critical = 2049;
    public const int EnemyPuff = 2050;
    public const int Victory = 2051;
    public const int Defeat = 2052;
    public const int ZombieFall = 2058;
    public const int ZombieRise = 2059;
    public const int Boulder = 2703;
}
