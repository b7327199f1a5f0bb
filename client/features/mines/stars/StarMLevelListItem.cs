/*
 * Draws one row of the level list by comparing its level with the player's current one, then adds
 * the reward from the level's config. Every call sets all backgrounds anew, because the list
 * reuses its rows and a row may have shown another level before.
 */
using System.Numerics;

namespace Kestrune.Client;

/// <summary>One level of the star mine: reached, the player's own, or still ahead.</summary>
public sealed class StarMLevelListItem : UIParts
{
    private const float StarScale = 1.5f;

    public GameObject bg = null!, curBg = null!, gettedBg = null!, gettedMark = null!, levelBg = null!, curLevelBg = null!;
    public Text levelText = null!, itemName = null!, bonusText = null!, rewardText = null!;
    public IconImage rewardIcon = null!;

    public void SetLevelData(int level, int current)
    {
        levelText.Content = $"{level}";
        // With current 5, row 4 gets gettedBg and the mark, row 5 curBg and the mark, row 6 only
        // bg.
        bg.SetActive(level > current);
        curBg.SetActive(level == current);
        gettedBg.SetActive(level < current);
        gettedMark.SetActive(level <= current);
        levelBg.SetActive(level != current);
        curLevelBg.SetActive(level == current);
        // A level without a config changes the number and backgrounds but leaves the reward as it
        // was.
        if (MiningLevelConfigTable.Ins.GetConfigItemById(level) is { } config) ShowReward(config);
    }

    private void ShowReward(MiningLevelConfig level)
    {
        ItemConfig item = ItemConfigTable.Ins.GetConfigItemById(level.ItemId)!;
        bool isStar = item.ItemCategory == ItemConfigTable.Category_Star;
        itemName.Content = isStar ? $"解锁{item.Name}" : item.Name;
        bonusText.Content = $"掠夺奖励量+{ExactBonus.Percent(level.MiningBonus)}";
        rewardIcon.SetIconKey(item.Icon);
        // Ordinary items are set back to full size explicitly, or a reused row would keep a star's
        // larger icon.
        rewardIcon.Transform.LocalScale = isStar ? new Vector3(StarScale, StarScale, 1) : Vector3.One;
        rewardText.Content = isStar ? "New" : $"x{level.Value}";
        (rewardText.Color, rewardText.OutlineColor) = isStar ? (Palette.Bad, Color.White) : (Color.White, Palette.Ink);
    }
}
