namespace Kestrune.Client;

/// <summary>What a raid has gained for the hero or for the necklace, or a word that there is nothing yet.</summary>
public sealed class JijieAttrItemList : UIParts
{
    public JijieAttrItem attrItem = null!;
    public GameObject noAttrs = null!;

    /// <summary>A risen grade is never a line.</summary>
    public void ShowAttrList(List<JijieAttrItemInfo> lines)
    {
        List<JijieAttrItemInfo> shown = lines.FindAll(line => line.attrId != Raid.QualityUp);
        attrItem.ShowRows(shown, (item, line) => item.ShowAttr(line));
        noAttrs.SetActive(shown.Count == 0);
    }
}
