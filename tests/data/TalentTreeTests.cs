/*
 * Checks TalentTree.FindFault on trees written as one string. The words are the nodes 1, 2, 3 in
 * order, each naming its fathers, with 0 for a root and an underscore between two fathers; null is
 * expected for a sound tree.
 */
namespace Kestrune.Tests.Data;

public class TalentTreeTests
{
    /// <param name="fathers">Of nodes 1, 2, 3 ...</param>
    [Theory]
    [InlineData("0 1 1 2_3", null)]
    [InlineData("2 1", "the tree has no root")]
    [InlineData("0 3 2", "no root leads to node 2")]
    [InlineData("0 1_3 2", "node 2 has a father in no earlier layer")]
    [InlineData("0 1 1_2", "node 3 has a father in no earlier layer")]
    [InlineData("0 1 1 1 1", "nodes 2, 3, 4, 5 are too many for one layer")]
    [InlineData("0 1_x", "2001 names no fathers")]
    public void Only_a_tree_that_can_be_drawn_and_climbed_is_sound(string fathers, string? fault) =>
        Assert.Equal(fault, TalentTree.FindFault(
            fathers.Split(' ').Select((of, index) => new TalentLevel(LevelKey.Of(index + 1, 1), of, 1, 0, 0, false, 1, ""))));
}
