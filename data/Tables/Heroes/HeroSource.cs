namespace Kestrune.Data;

/// <summary>Where a hero comes from: the first number of <see cref="HeroListConfig.HeroObtain"/>.</summary>
public enum HeroSource
{
    Start = 0,
    Diamonds = 1,
    SignIn = 2,
    Diary = 3,
    FirstPurchase = 4,
    League = 5,
    Pass = 6,
}
