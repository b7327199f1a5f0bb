/*
 * Draws the team's size against the sizes in the buff table. ShowBattleCount runs again after each
 * change of the team and ties each mark's tap to ShowTip, which moves the one shared tip to that
 * mark.
 */
namespace Kestrune.Client;

/// <summary>The size of a raid's team as a bar. Some sizes give something; a tap on their mark says what.</summary>
public sealed class JijieHeroCount : UIParts
{
    public IconImage leaderIcon = null!;
    public Text countText = null!, Desc = null!;
    public JijieHeroCountItem sizeCell = null!;
    public FlagButton tips = null!;

    public void ShowLeader(int heroId) => leaderIcon.SetIconKey(HeroListConfigTable.Ins.GetConfigItemById(heroId)!.HeroImage);

    public void ShowBattleCount(int count)
    {
        countText.Content = $"{count}/{Raid.MostHeroes}";
        tips.GameObject.SetActive(false);
        tips.onClick.SetListener((_, _) => tips.GameObject.SetActive(false));
        sizeCell.ShowRows(HeroRaidBuffConfigTable.Ins.Rows, (cell, size) =>
        {
            // With four heroes, the marks for sizes up to 4 are lit.
            cell.Show(size, hasBattle: size.TypeId <= count);
            cell.btnReward.onClick.SetListener((_, _) => ShowTip(cell, size));
        });
    }

    private void ShowTip(JijieHeroCountItem cell, HeroRaidBuffConfig size)
    {
        Desc.Content = size.Desc ?? "";
        // Only X follows the mark; the tip keeps its height.
        tips.Transform.Position = tips.Transform.Position with { X = cell.btnReward.Transform.Position.X };
        tips.GameObject.SetActive(true);
    }
}
