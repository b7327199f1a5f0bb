/*
 * Shows one research node in one of two layouts. UpdateCurDetail looks for the next level: if
 * there is one, it compares both bonuses and offers the upgrade, otherwise it shows a single bonus
 * with a locked or finished mark. A tap only sends a request through ResearchMgr, and the new
 * level appears when the screen calls UpdateCurDetail again.
 */
namespace Kestrune.Client;

/// <summary>The chosen research node: what it gives, and the time and ore of its next level.</summary>
public sealed class ResearchDetail : UIParts
{
    public ResearchItemView DetailItemView = null!;
    public GameObject StaticDetail = null!, UpgradeDetail = null!, UnActiveBtn = null!, MaxBtn = null!;
    public Text ResearchName = null!, StaticAttText = null!, UpgradeTimeText = null!, curAttText = null!, NextAttText = null!;
    public FlagButton UpgradeBtn = null!;

    private static ResearchMgr Mgr => ResearchMgr.Ins;

    public void UpdateCurDetail(ResearchRescConfig node)
    {
        int level = Mgr.GetLevel(node.TypeId);
        bool isLocked = IsNeedFatherNode(node);
        // A locked node is given no next level on purpose, so that it shares the static layout
        // with a finished one; isLocked then tells the two apart.
        ResearchConfig? next = isLocked ? null : ResearchConfigTable.Ins.GetNextLevel(node, level);

        ResearchName.Content = $"{node.Name}Lv.{level}";
        DetailItemView.InitData(node);
        StaticDetail.SetActive(next == null);
        UpgradeDetail.SetActive(next != null);
        if (next == null)
        {
            UnActiveBtn.SetActive(isLocked);
            MaxBtn.SetActive(!isLocked);
            // A locked node previews its first level, since its current level would show no gain.
            StaticAttText.Content = Bonus(node, isLocked ? 1 : node.MaxLevel);
            return;
        }
        curAttText.Content = Bonus(node, level);
        NextAttText.Content = Bonus(node, next.Level);
        UpgradeTimeText.Content = TimeUtil.ToTimeFormat(next.timeCost);
        UpdateMineCount(node, next);
        UpgradeBtn.onClick.SetListener((_, _) => OnClickUpgrade(node));
    }

    /// <summary>
    /// A level without a row counts as 0, so a line is still written.
    /// </summary>
    public static string Bonus(ResearchRescConfig node, int level) =>
        ExactBonus.Line(node.AttributeId, ResearchConfigTable.Ins.GetLevelConfig(node.TypeId, level)?.Value ?? 0);

    private void UpdateMineCount(ResearchRescConfig node, ResearchConfig next)
    {
        UpgradeBtn.ShowUsable(Mgr.CheckUgrade(node));
        UpgradeBtn.ShowPrice(ItemId.Ore, next.Ore());
    }

    private static bool IsNeedFatherNode(ResearchRescConfig node) => !Mgr.CheckActive(node);

    /// <summary>That another research runs is for the server to say.</summary>
    private static void OnClickUpgrade(ResearchRescConfig node)
    {
        // Checked again at the tap, because the ore may have been spent since the button was
        // drawn.
        if (Mgr.CheckUgrade(node)) Mgr.ReqUpgrade(node.TypeId);
    }
}
