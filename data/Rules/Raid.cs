namespace Kestrune.Data;

/// <summary>What client and server agree on about the hero raid.</summary>
public static class Raid
{
    public const int Layers = 15, MostHeroes = 9, RefreshAdId = AdvertId.RaidRefresh;

    /// <summary>Whom an event's attribute is for: the fighting hero until the run ends, or the necklace.</summary>
    public const int ForHero = 1, ForNecklace = 2;

    /// <summary>In the place of an attribute: the necklace rises by a grade.</summary>
    public const int QualityUp = 38;

    /// <summary>How a layer ended.</summary>
    public const int Won = 1, Lost = 2, Left = 3;

    /// <summary>By how much the necklace of a member is higher.</summary>
    private const int MemberLevels = 3;

    public static int RefreshesALayer(bool isMember) => isMember ? 2 : 1;

    public static int NecklaceLevel(HeroRaidConfig level, bool isMember) => level.NecklaceLevel + (isMember ? MemberLevels : 0);
}
