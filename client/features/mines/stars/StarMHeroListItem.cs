/*
 * Fills a cell in two steps: InitHeroInfo sets what the config tables fix and the click,
 * RefreshHeroInfo what changes in play. A click marks nothing by itself. It goes out as
 * STARMINE_SELECTHERO with the hero's id, and the frame appears when OnSelected is called.
 */
namespace Kestrune.Client;

/// <summary>One hero in the list of those who could be sent to a star.</summary>
public sealed class StarMHeroListItem : UIParts
{
    public IconImage bg = null!, heroImage = null!, starGathering = null!, typeIcon = null!, qaIcon = null!;
    public GameObject gathering = null!, bgSelect = null!, levelRoot = null!, bgBreak = null!, labelLock = null!;
    public Text typeName = null!, heroName = null!, levelCommon = null!, levelBreak = null!, breakLv = null!;
    public FlagButton btnSelect = null!;

    public void RefreshHeroInfo(StarMHeroInfo hero)
    {
        SetGray(!hero.Owned);
        labelLock.SetActive(!hero.Owned);
        levelRoot.SetActive(hero.Owned);
        // Star 0 shows levelCommon; Star 2 shows bgBreak instead and puts "2" into breakLv.
        bgBreak.SetActive(hero.Star > 0);
        levelCommon.GameObject.SetActive(hero.Star == 0);
        (levelCommon.Content, levelBreak.Content, breakLv.Content) = ($"{hero.Level}级", $"{hero.Level}", $"{hero.Star}");
        gathering.SetActive(hero.MineStar > 0);
        // A star's id is also its item id, hence the lookup among items. With 0 the last picture
        // simply stays.
        if (hero.MineStar > 0) starGathering.Picture = ItemConfigTable.Ins.GetItemIcon(hero.MineStar);
    }

    public void OnSelected(bool isSelected) => bgSelect.SetActive(isSelected);

    public void InitHeroInfo(int heroId)
    {
        HeroListConfig hero = HeroListConfigTable.Ins.GetConfigItemById(heroId)!;
        StarTypeConfig type = StarTypeConfigTable.Ins.GetConfigItemById(hero.StarMineType)!;
        // The grade comes from the item table under the hero's own id, so a hero needs a row there
        // as well as in the hero table.
        GradeConfig grade = GradeConfigTable.Ins.GetConfigItemById(ItemConfigTable.Ins.GetConfigItemById(heroId)!.Grade)!;
        (heroImage.Picture, heroName.Content) = (hero.HeroImage, hero.HeroName);
        (typeIcon.Picture, typeName.Content) = (type.TypeIcon, type.TypeName);
        (bg.Picture, qaIcon.Picture) = (grade.FrameResc, grade.LetterResc);
        btnSelect.Flag = $"{heroId}";
        btnSelect.onClick.SetListener((_, _) => EventDispatcher.TriggerEvent(EventID.STARMINE_SELECTHERO, heroId));
    }

    private void SetGray(bool isGray)
    {
        foreach (Image image in (Image[])[bg, qaIcon, heroImage, typeIcon]) image.SetGrey(isGray);
        typeName.Color = isGray ? Palette.Unreached : Color.White;
    }
}
