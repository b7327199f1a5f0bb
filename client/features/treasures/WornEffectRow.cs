namespace Kestrune.Client;

/// <summary>What the treasure or supply that is worn of one type does, or that its place is empty.</summary>
public sealed class WornEffectRow : UIParts
{
    public Text TypeTxt = null!, EmptyTxt = null!;
    public HyperlinkText EffectTxt = null!;

    public void Show(IKeepsakeMgr mgr, int type, string typeName)
    {
        int worn = mgr.GetWorn(type);
        TypeTxt.Content = typeName;
        EffectTxt.Content = worn > 0 ? mgr.Describe(worn) : "";
        EmptyTxt.GameObject.SetActive(worn == 0);
    }
}
