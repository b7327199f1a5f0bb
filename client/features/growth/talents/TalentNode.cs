namespace Kestrune.Client;

/// <summary>A talent in its frame, with its level.</summary>
public sealed class TalentNode : UIParts
{
    public IconImage bg = null!, icon = null!;
    public Text shuzi = null!;
    public GameObject level = null!, leaves = null!, selected = null!, rays = null!, ready = null!;

    public void Show(TalentProgress progress, int node)
    {
        TalentState state = progress.GetNodeState(node);
        bg.Picture = ItemConfigTable.Ins.GetTalentDKPath((int)state);
        icon.Picture = ItemConfigTable.Ins.GetTalentIconPath(node, progress.IsCommon);
        bg.SetGrey(state == TalentState.Locked);
        icon.SetGrey(state == TalentState.Locked);
        shuzi.Content = $"{progress.GetNodeLevel(node)}/{progress.Tree.GetNodeMaxLevel(node)}";
        level.SetActive(state == TalentState.Mastered);
    }

    /// <summary>On the tree, what is mastered puts out leaves, and what teaches a skill shines from afar.</summary>
    public void ShowOnTree(TalentProgress progress, int node, bool isSelected)
    {
        Show(progress, node);
        selected.SetActive(isSelected);
        leaves.SetActive(progress.GetNodeState(node) == TalentState.Mastered);
        rays.SetActive(progress.Tree.GetNodeSkill(node, 1) > 0);
        ready.SetActive(progress.Frontier.Contains(node) && progress.CanPay(node));
    }
}
