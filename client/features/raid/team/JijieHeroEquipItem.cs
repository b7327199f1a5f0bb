namespace Kestrune.Client;

/// <summary>One place of a raid's team.</summary>
public sealed class JijieHeroEquipItem : UIParts
{
    public IconImage heroIcon = null!;
    public GameObject blue = null!, stationLeader = null!;
    public GameObject? noEquipSelect;

    public int HeroId { get; private set; }

    /// <param name="heroId">0 for an empty place.</param>
    /// <param name="isSelect">The next hero will stand here.</param>
    public void ShowHeroInfo(int heroId, bool isLeader, bool isSelect)
    {
        if (HeroId != heroId) heroIcon.SetIconKey(HeroListConfigTable.Ins.Find(heroId)?.HeroImage ?? "");
        HeroId = heroId;
        blue.SetActive(heroId != 0);
        stationLeader.SetActive(isLeader);
        noEquipSelect?.SetActive(isSelect);
    }
}
