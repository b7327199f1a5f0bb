/*
 * Draws one hero and turns a tap into a HEROSTAGE_SELECTHERO event. The tap changes nothing here:
 * the entry shows the new state only when ShowHeroInfo is called again with a new record.
 */
namespace Kestrune.Client;

/// <summary>A hero of the roster; a tap takes him into the raid's team or out of it.</summary>
public sealed class JijieHeroListItem : UIParts
{
    public IconImage gradeFrame = null!, iconImage = null!, starImage = null!;
    public Text nameText = null!, commonLevel = null!, starLevel = null!;
    public GameObject portrait = null!, bgEquip = null!, labelLock = null!, bgBreak = null!;
    public FlagButton btnSelect = null!;

    public int HeroId { get; private set; }

    public void ShowHeroInfo(HeroStageHeroInfoForSelect hero)
    {
        // Name and pictures depend on the id alone, so they are set only when the entry gets
        // another hero; the assignment inside the call stores the new id.
        if (HeroId != hero.HeroId) ShowLook(HeroId = hero.HeroId);
        if (hero.Owned) UIUtil.ChangeUIToNormal(portrait.Transform);
        else UIUtil.ChangeUIToGray(portrait.Transform);
        labelLock.SetActive(!hero.Owned);
        bgEquip.SetActive(hero.Battle);
        commonLevel.Content = hero.Owned ? $"{hero.Level}级" : "";
        bgBreak.SetActive(hero.Star > 0);
        starLevel.Content = $"{hero.Star}";
        btnSelect.Interactable = hero.Owned;
        // Set at each draw, since it captures this record: a hero in the team sends false to
        // leave, any other sends true to join.
        btnSelect.onClick.SetListener((_, _) => EventDispatcher.TriggerEvent(EventID.HEROSTAGE_SELECTHERO, HeroId, !hero.Battle));
    }

    private void ShowLook(int heroId)
    {
        HeroListConfig hero = HeroListConfigTable.Ins.GetConfigItemById(heroId)!;
        int grade = ItemConfigTable.Ins.GetQuality(heroId);
        nameText.Content = hero.HeroName;
        iconImage.SetIconKey(hero.HeroImage);
        gradeFrame.SetIconKey(GradeConfigTable.Ins.GetFrameResc(grade));
        starImage.SetIconKey(GradeConfigTable.Ins.GetLetterImagePath(grade));
    }
}
