namespace Kestrune.Client;

/// <summary>A type's title in a catalogue, with how many of it are owned. A tap folds its entries away or out.</summary>
public sealed class KeepsakeTitle : UIParts
{
    public IconImage typeIcon = null!;
    public Text typeName = null!, CountTxt = null!;
    public GameObject upArrow = null!, downArrow = null!;

    public void Show(IKeepsakeMgr mgr, int type, string name, string icon, Action fold)
    {
        List<int> ids = mgr.Catalogue.GetIdsByType(type) ?? [];
        typeIcon.Picture = icon;
        typeName.Content = name;
        CountTxt.Content = $"{ids.Count(id => mgr.GetLevel(id) > 0)}/{ids.Count}";
        GetComponent<FlagButton>()!.onClick.SetListener((_, _) => fold());
    }

    public void ShowOpen(bool isOpen)
    {
        upArrow.SetActive(isOpen);
        downArrow.SetActive(!isOpen);
    }
}
