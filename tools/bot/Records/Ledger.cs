/*
 * Books income and expense by comparing each balance with the one seen at the previous Watch. Only
 * the net change between two calls is visible: 500 earned and 300 spent in between count as 200
 * earned, so Watch has to run often.
 */
using System.Numerics;
using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>What has come in and gone out of each currency, read from the purse after every turn.</summary>
public sealed class Ledger
{
    /// <summary>
    /// The index here is shared by Earned, Spent and _held.
    /// </summary>
    public static readonly (int Item, string Name)[] Currencies =
    [
        (ItemId.Coin, "coins"), (ItemId.Diamond, "diamonds"), (ItemId.ExpStone, "exp"), (ItemId.GrowthStone, "growth"),
        (ItemId.Can, "cans"), (ItemId.Powder, "powder"), (ItemId.TalentPoint, "talent"), (ItemId.PromotionPoint, "promotion"),
        (ItemId.TraitEssence, "essence"), (ItemId.Pickaxe, "pickaxes"), (ItemId.Ore, "ore"), (ItemId.BronzeStarCoin, "bronze"),
        (ItemId.SilverStarCoin, "silver"), (ItemId.GoldStarCoin, "gold"), (ItemId.LeagueGear, "gear"),
    ];

    /// <summary>In the order of <see cref="Currencies"/>.</summary>
    public double[] Earned { get; } = new double[Currencies.Length];
    public double[] Spent { get; } = new double[Currencies.Length];

    /// <summary>
    /// Starts at zero, so the first Watch books all that the player already owns as earned.
    /// </summary>
    private readonly BigInteger[] _held = new BigInteger[Currencies.Length];

    /// <summary>
    /// Works only for items in Currencies; another one gives index -1 and throws.
    /// </summary>
    public double EarnedOf(int item) => Earned[Array.FindIndex(Currencies, currency => currency.Item == item)];

    public void Watch()
    {
        for (int i = 0; i < Currencies.Length; i++)
        {
            // The difference is taken in whole numbers and only then turned into a double, so
            // small changes to a huge balance are not lost.
            BigInteger held = Count(Currencies[i].Item);
            (held > _held[i] ? Earned : Spent)[i] += (double)BigInteger.Abs(held - _held[i]);
            _held[i] = held;
        }
    }

    private static BigInteger Count(int item) => item switch
    {
        ItemId.Coin => PlayerMgr.Ins.GetCoinCountBigInt(),
        ItemId.Diamond => PlayerMgr.Ins.DiamonCount,
        _ => ItemMgr.Ins.GetCount(item),
    };
}
