/*
 * Pins down how AttrUtil writes numbers for the player and how it reads attributes and reward
 * counts out of messages. The number tests feed raw values with a divisor and compare the exact
 * text, since digits are cut and never rounded up. The others cover the difference between a field
 * that is set to zero and one that is absent.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.Player;

public class AttrUtilTests : ClientTest
{
    /// <summary>
    /// Attribute ids as they appear as keys in the map and as arguments of GetAttrVal.
    /// </summary>
    private const int Attack = 1, Hp = 2, HoeMaxAdd = 36;

    /// <summary>
    /// 1009 is 1.009 thousand, cut to 1.00 and written as 1A, while 1010 keeps its 1.01. From ten
    /// thousand on a second decimal survives only behind a zero: 12045 gives 12.04A, but 12678
    /// gives 12.6A. Each further thousand moves one letter on by character code, so '[' comes after
    /// Z.
    /// </summary>
    [Theory]
    [InlineData("0", "0")]
    [InlineData("999", "999")]
    [InlineData("1000", "1A")]
    [InlineData("1009", "1A")]
    [InlineData("1010", "1.01A")]
    [InlineData("1050", "1.05A")]
    [InlineData("1105", "1.1A")]
    [InlineData("1234", "1.23A")]
    [InlineData("9999", "9.99A")]
    [InlineData("10000", "10A")]
    [InlineData("10050", "10.05A")]
    [InlineData("12045", "12.04A")]
    [InlineData("12678", "12.6A")]
    [InlineData("99999", "99.9A")]
    [InlineData("234567", "234A")]
    [InlineData("999999", "999A")]
    [InlineData("2345678", "2.34B")]
    [InlineData("23456789", "23.4B")]
    [InlineData("1000000000000000000", "1F")]
    [InlineData("1000000000000000000000000000000000000000000000000000000000000000000000000000000000", "1[")]
    public void Counts_are_cut_and_never_rounded(string count, string text) => Assert.Equal(text, AttrUtil.NumberShow(count, 1, 10));

    /// <summary>
    /// The value is divided by 10 before it is shortened: 23456 stands for 2345.6 and becomes
    /// 2.34A.
    /// </summary>
    [Theory]
    [InlineData(5, "0.5")]
    [InlineData(105, "10.5")]
    [InlineData(9999, "999.9")]
    [InlineData(23456, "2.34A")]
    public void Tenths(long value, string text) => Assert.Equal(text, AttrUtil.NumberShow(value, 10, 10));

    /// <summary>
    /// Percentages turn 10000 into 100%, so 1234 is 12.34% and 234567 is 2345.67%, written as
    /// 2.34A%. Speeds turn 10000 into 1, so 10050 is 1.005 and is cut to 1. A fraction that remains
    /// keeps both decimals, as in 12.50% and 1.20.
    /// </summary>
    [Theory]
    [InlineData("atkPercent", 1234, "12.34%")]
    [InlineData("atkPercent", 1250, "12.50%")]
    [InlineData("atkPercent", 5, "0.05%")]
    [InlineData("atkPercent", 1000, "10%")]
    [InlineData("atkPercent", 0, "0%")]
    [InlineData("atkPercent", 234567, "2.34A%")]
    [InlineData("atkSpeed", 12000, "1.20")]
    [InlineData("atkSpeed", 10050, "1")]
    [InlineData("atkSpeed", 9999, "0.99")]
    [InlineData("atkSpeed", 23456789, "2.34A")]
    public void Attributes_per_10000(string key, long value, string text) =>
        Assert.Equal(text,
            AttrUtil.AttrValueShow(Kestrune.Data.AttributeDescConfigTable.Ins.GetAttrIdByKeyName(key), value, 10000, 10000));

    [Fact]
    public void A_bundle_writes_what_it_carries_and_leaves_the_rest()
    {
        var map = new Dictionary<int, long> { [Attack] = 5, [Hp] = 7 };
        AttrUtil.ParseToMap(null, map);
        // Hp is set, so its 0 overwrites the 7; Attack isn't set, so its 5 stays. Presence
        // decides, not the value.
        AttrUtil.ParseToMap(new AttrSet { Hp = 0, HoeMaxAdd = 3 }, map);
        Assert.Equal(new Dictionary<int, long> { [Attack] = 5, [Hp] = 0, [HoeMaxAdd] = 3 }, map);
        // The ids 37 and 0 aren't carried by the message and give 0 instead of an error.
        Assert.Equal([3, 0, 0],
            new[] { HoeMaxAdd, HoeMaxAdd + 1, 0 }.Select(id => AttrUtil.GetAttrVal(new AttrSet { HoeMaxAdd = 3 }, id)));
    }

    [Fact]
    public void A_large_reward_counts_in_full()
    {
        // Thirty digits don't fit into a long. When LargeCount is filled it wins over Count, which
        // is 5 here.
        string large = new('9', 30);
        Assert.Equal(BigInteger.Parse(large), AttrUtil.GetShowItemCount(new ShowItem { Count = 5, LargeCount = large }));
        Assert.Equal(5, AttrUtil.GetShowItemCount(new ShowItem { Count = 5 }));
        Assert.Equal(0, AttrUtil.GetShowItemCount(null));
    }
}
