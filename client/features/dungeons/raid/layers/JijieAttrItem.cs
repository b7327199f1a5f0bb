namespace Kestrune.Client;

/// <summary>One line of what a raid has gained.</summary>
public sealed class JijieAttrItem : UIParts
{
    public IconImage attrIcon = null!;
    public Text attrText = null!;
    public GameObject newRoot = null!;

    public void ShowAttr(JijieAttrItemInfo line)
    {
        attrIcon.SetIconKey(line.Icon);
        attrText.Content = line.GetShowString();
        newRoot.SetActive(line.isNew);
    }
}
