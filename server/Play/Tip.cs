namespace Kestrune.Server;

/// <summary>
/// Why the server refuses something. Each number is a row of HintConfig, whose text the player sees. These serve any feature;
/// reasons of its own stand in an enum beside its rules, whose name ends in "Tip".
/// </summary>
internal enum Tip
{
    Failed = 1,
    TooSoon = 2,
    NotEnoughCoins = 3,
    NotEnoughDiamonds = 4,
    NotEnoughItems = 5,
    UsedUp = 6,
    Locked = 7,
    HighestLevel = 8,
    NotOwned = 9,
    AlreadyTaken = 10,
    NotFulfilled = 11,
    BagFull = 12,
    Ended = 13,
    NotOnSale = 14,
    NotEnoughTickets = 15,
    SoldOut = 16,

    LoginInvalid = 101,
    LoggedInElsewhere = 102,
    Unreadable = 105,
    NewerSave = 106,
    DiskFull = 107,
}
