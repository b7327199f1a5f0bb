namespace Kestrune.Data;

/// <summary>What an entry into a league fight is paid with.</summary>
public enum LeagueCost
{
    Ticket = 0,
    Diamonds = 1,
    Advert = 2,
}
