/*
 * Pins down the collection helpers where callers depend on fine points: the order of equal keys,
 * shared flags, and the dictionary that supplies missing values.
 */
namespace Kestrune.Tests.Data;

public class CollectionTests
{
    [Flags]
    private enum Kind { None = 0, Fly = 1, Dog = 2, Plant = 4, All = 7 }

    // Views show equal keys in just this order.
    [Theory]
    [InlineData("A2 B1 C1 D1 E1 F2", true, "EDCBFA")]
    [InlineData("A3 B1 C2", true, "BCA")]
    [InlineData("A3 B1 C2", false, "ACB")]
    [InlineData("A1", true, "A")]
    public void Exchange_sort(string items, bool ascending, string order)
    {
        // Not a stable sort: items also swap when their keys are equal. "A3 B1 C2" ascending
        // becomes B A C and then B C A, while the four equal keys B to E of the first case come
        // out reversed.
        var sorted = ArrayTools.SortEx([.. items.Split(' ')], item => item[1], ascending);
        Assert.Equal(order, string.Concat(sorted.Select(item => item[0])));
    }

    [Fact]
    public void Of_equal_keys_the_earliest_wins()
    {
        Assert.Equal("B5", ArrayTools.GetMax(["A1", "B5", "C5"], item => item[1]));
        Assert.Equal("B1", ArrayTools.GetMin(["A2", "B1", "C1"], item => item[1]));
        Assert.Null(ArrayTools.GetMax(new List<string>(), item => item[1]));
    }

    /// <summary>
    /// Flags are shared when the bitwise and is not zero: 3 and 6 have 2 in common. The parameters
    /// are objects because a public method cannot take the private enum.
    /// </summary>
    [Theory]
    [InlineData(Kind.Fly, Kind.Dog, false)]
    [InlineData(Kind.Fly, Kind.All, true)]
    [InlineData(Kind.Fly | Kind.Dog, Kind.Dog | Kind.Plant, true)]
    [InlineData(Kind.None, Kind.All, false)]
    public void Sets_that_share_a_kind(object source, object target, bool shared) =>
        Assert.Equal(shared, FlagsUtil.HasUnite((Kind)source, (Kind)target));

    [Fact]
    public void A_missing_key_reads_as_the_default_and_is_not_stored()
    {
        var counts = new DictionaryEx<int, long>(0);
        Assert.Equal(0, counts[5]);
        Assert.Empty(counts);

        counts.Add(5, 7);
        // A second Add under the same key replaces the value instead of throwing.
        counts.Add(5, 9);
        Assert.Equal(9, counts[5]);
    }

    [Fact]
    public void A_dictionary_that_is_handed_in_is_shared_and_not_copied()
    {
        var items = new Dictionary<int, int> { [1] = 10 };
        var plain = new DictionaryEx<int, int>(items);
        Assert.Throws<KeyNotFoundException>(() => plain[2]);
        Assert.Equal(-1, new DictionaryEx<int, int>(-1, items)[2]);
        // The read before this returned -1 without storing it, or this one would find -1. A
        // computed value is stored, and plain sees it because both wrap the same dictionary.
        Assert.Equal(20, new DictionaryEx<int, int>(key => key * 10, items)[2]);
        Assert.Equal((10, 20), (plain[1], plain[2]));
    }

    [Fact]
    public void A_computed_value_is_computed_once()
    {
        int calls = 0;
        var doubles = new DictionaryEx<int, int>(key => { calls++; return key * 2; });
        Assert.Equal((8, 8, 1), (doubles[4], doubles[4], calls));
    }
}
