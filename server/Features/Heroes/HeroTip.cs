namespace Kestrune.Server;

/// <summary>The refusals that only the rules of the heroes have.</summary>
internal enum HeroTip
{
    NeedsStar = 20001,
    LevelTooLow = 20002,
    NotForSale = 20003,
    AlreadyOwned = 20004,
}
