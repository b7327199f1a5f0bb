/*
 * Checks that CloneUtil copies a whole object graph and that CloneEx copies between two types by
 * property name.
 */
namespace Kestrune.Tests.Data;

public class CloneTests
{
    /// <summary>
    /// Has one property for each shape to copy: a string, an array, a list and a dictionary of
    /// further bags.
    /// </summary>
    private sealed class Bag
    {
        public string Name { get; set; } = "";
        public int[] Counts { get; set; } = [];
        public List<Bag> Inner { get; set; } = [];
        public Dictionary<int, Bag>? ByKey { get; set; }
    }

    private sealed class Label
    {
        public string Name { get; set; } = "";
    }

    [Fact]
    public void A_deep_copy_shares_nothing()
    {
        var bag = new Bag { Name = "a", Counts = [1, 2], Inner = [new Bag { Name = "b" }], ByKey = new() { [7] = new Bag { Name = "c" } } };

        var copy = CloneUtil.CloneObject(bag);
        // Changes the source after the copy was made; an array or an inner bag that both still
        // shared would show the change in the asserts.
        bag.Counts[0] = 9;
        bag.Inner[0].Name = "x";
        bag.ByKey[7].Name = "x";

        Assert.Equal(("a", "b", "c"), (copy.Name, copy.Inner[0].Name, copy.ByKey![7].Name));
        Assert.Equal([1, 2], copy.Counts);
    }

    [Fact]
    public void A_copy_into_another_type_takes_the_properties_of_the_same_name() =>
        Assert.Equal("a", CloneEx<Bag, Label>.Clone(new Bag { Name = "a" }).Name);
}
