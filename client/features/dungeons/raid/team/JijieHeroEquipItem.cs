namespace Kestrune.Client;

/// <summary>One place of a raid's team.</summary>
public sealed class JijieHeroEquipItem : UIParts
{
    public FigureImage heroIcon = null!;
    public GameObject blue = null!, stationLeader = null!, noEquipSelect = null!;

    /// <param name="heroId">0 for an empty place.</param>
    /// <param name="isSelect">The next hero will stand here.</param>
    public void ShowHeroInfo(int heroId, bool isLeader, bool isSelect)
    {
        if (heroId != 0) heroIcon.Figure = HeroListConfigTable.Ins.GetConfigItemById(heroId)!.HeroUISpine;
        heroIcon.GameObject.SetActive(heroId != 0);
        blue.SetActive(heroId != 0);
        stationLeader.SetActive(isLeader);
        noEquipSelect.SetActive(isSelect);
    }
}
