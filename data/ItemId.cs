/*
 * Gives names to item keys that config texts also write as numbers, as in "90001_100" for Coin, so
 * a number changed here must change in the pack's data too.
 */
namespace Kestrune.Data;

/// <summary>The currencies, materials, tickets and cards that features pay with and hand out.</summary>
public static class ItemId
{
    public const int Coin = 90001, Diamond = 90002;
    public const int ExpStone = 90003, GrowthStone = 90004, Can = 90005, Powder = 90006;
    public const int TalentPoint = 90007, PromotionPoint = 90008, TraitEssence = 90009;
    public const int BossTicket = 90010, GoldTicket = 90011, SuppliesTicket = 90012, ZombieTicket = 90013, RaidTicket = 90014;
    public const int Pickaxe = 90015, Bomb = 90016, Drill = 90017, Ore = 90018;
    public const int BronzeStarCoin = 90019, SilverStarCoin = 90020, GoldStarCoin = 90021;
    /// <summary>
    /// The numbering skips 90022 before this line and 90025 after it.
    /// </summary>
    public const int LeagueScore = 90023, LeagueGear = 90024;
    public const int AdvertFreeCard = 90026, BlessingCard = 90027;
}
