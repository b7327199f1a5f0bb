namespace Kestrune.Client;

/// <summary>A hero in the hall, with his name and the letter of his grade.</summary>
public sealed class HeroStageParts : UIParts
{
    public FigureImage Icon = null!;
    public Text NameTxt = null!;
    public IconImage Quality = null!;

    public void Show(int heroId)
    {
        ItemConfigTable items = ItemConfigTable.Ins;
        NameTxt.Content = items.GetConfigItemById(heroId)?.Name ?? "";
        Quality.SetIconKey(items.GetQualityIconPath(items.GetQuality(heroId)));
        Icon.Figure = items.GetHeroSpinePath(heroId);
    }

    public void Cheer() => Icon.GetComponent<HeroPoser>()!.Strike();
}
