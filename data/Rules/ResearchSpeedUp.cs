namespace Kestrune.Data;

/// <summary>Why the client asks to end or shorten a research.</summary>
public enum ResearchSpeedUp
{
    TimeIsUp = 0,
    Advert = 1,
    Diamonds = 2,
}
