using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>One dig, and what its cells have yielded and not shown yet.</summary>
public sealed class MinePitDigBlockInfo(List<int> blockIndex, int itemId)
{
    private readonly Dictionary<int, List<ShowItem>> RewardDic = [];

    /// <summary>The cells, first the one where the tool begins.</summary>
    public List<int> BlockIndex => blockIndex;

    /// <summary>The tool, or <see cref="PitGrid.Collect"/>.</summary>
    public int ItemId => itemId;

    public void AddRewards(int index, List<ShowItem> showRewards) => RewardDic[index] = showRewards;

    public List<ShowItem>? GetRewards(int index) => RewardDic.GetValueOrDefault(index);

    public void RemoveRewards(int index) => RewardDic.Remove(index);
}
