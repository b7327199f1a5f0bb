/*
 * Fills one roster card. ShowHeroInfo redraws the fixed look only when the hero changes, and the
 * ownership, level, star and team state on each call. A tap changes nothing on the card: it raises
 * HEROSTAGE_SELECTHERO with the opposite of the team state last shown.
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

    public void ShowHeroInfo(int heroId, bool battle)
    {
        // HeroId starts at 0, so the first real id draws the look; a repeated id skips the table
        // lookups.
        if (HeroId != heroId) ShowLook(HeroId = heroId);
        (bool owned, int stars) = (HeroMgr.Ins.ExistHero(heroId), HeroMgr.Ins.GetHeroStar(heroId));
        if (owned) UIUtil.ChangeUIToNormal(portrait.Transform);
        else UIUtil.ChangeUIToGray(portrait.Transform);
        labelLock.SetActive(!owned);
        bgEquip.SetActive(battle);
        commonLevel.Content = owned ? $"{HeroMgr.Ins.GetHeroLevel(heroId)}级" : "";
        bgBreak.SetActive(stars > 0);
        starLevel.Content = $"{stars}";
        // The listener captures owned and battle from this call, so the card must be shown again
        // after the team changes, or a tap would ask for the old change.
        btnSelect.onClick.SetListener((_, _) =>
        {
            if (owned) EventDispatcher.TriggerEvent(EventID.HEROSTAGE_SELECTHERO, heroId, !battle);
        });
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
