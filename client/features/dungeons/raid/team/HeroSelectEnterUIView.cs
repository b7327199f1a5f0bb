/*
 * Lets the player put together the team before a raid sets out. Open fills battleHeroList, and
 * taps in the roster come back as HEROSTAGE_SELECTHERO events that OnSelectHero applies to that
 * list before redrawing. Entering hands the list to the current game mode, closing returns to the
 * raid's window, and both go through CloseAnd.
 */
namespace Kestrune.Client;

public sealed class HeroSelectEnterUIBingding : BaseUIBinding
{
    public JijieHeroEquip heroEquip = null!;
    public JijieHeroCount heroCount = null!;
    public JijieHeroList heroList = null!;
    public FlagButton BtnEnter = null!, BtnClose = null!;
}

/// <summary>The choice of a raid's team. It opens as full as it can be, and the hero in use always leads.</summary>
public sealed class HeroSelectEnterUIView : BaseUI<HeroSelectEnterUIBingding>
{
    private List<int> battleHeroList = [];
    private bool isClosing;

    protected override string _resKey => "UIAssets/Dungeon/HeroJijie/HeroSelectEnterUiView";

    private static List<int> Roster => HeroListConfigTable.Ins.AllHeroIds;

    /// <summary>
    /// Distinct keeps the first of equal ids, so the hero in use stays in front: with 1, 2 and 3
    /// owned and 3 in use, the team is 3, 1, 2, cut off at Raid.MostHeroes.
    /// </summary>
    public static List<int> FullTeam() =>
        [.. Roster.Where(HeroMgr.Ins.ExistHero).Prepend(HeroMgr.Ins.Dresses).Distinct().Take(Raid.MostHeroes)];

    protected override void Open(object[] args)
    {
        isClosing = false;
        battleHeroList = FullTeam();
        // InfoOf looks each hero up in battleHeroList, so the team must be set before this.
        _uib.heroList.ShowHeroList(Roster.Select(InfoOf));
        _uib.heroCount.ShowLeader(battleHeroList[0]);
        ShowTeam();
        UIRoot.CloseSingleUI<DungeonSweepUIView>(true);
    }

    protected override void AddEvent()
    {
        Listen<int, bool>(EventID.HEROSTAGE_SELECTHERO, OnSelectHero);
        Listen(_uib.BtnEnter.onClick, (_, _) => CloseAnd(() => HeroStageGameMode.Current?.SetOut(battleHeroList)));
        Listen(_uib.BtnClose.onClick, (_, _) => CloseAnd(HeroStageGameMode.ReturnToWindow));
    }

    private void CloseAnd(Action next)
    {
        // A second tap on either button, before the view is gone, must not send another request or
        // leave twice.
        if (isClosing) return;
        isClosing = true;
        Close(true);
        next();
    }

    private void OnSelectHero(int heroId, bool isBattle)
    {
        // A hero beyond the limit is not added, and the leader is not removed. The entry is
        // redrawn even then, from the list, so it shows what really holds.
        if (isBattle && battleHeroList.Count < Raid.MostHeroes) battleHeroList.Add(heroId);
        if (!isBattle && heroId != battleHeroList[0]) battleHeroList.Remove(heroId);
        _uib.heroList.RefreshHeroInfo(InfoOf(heroId));
        ShowTeam();
    }

    private HeroStageHeroInfoForSelect InfoOf(int heroId) => HeroStageHeroInfoForSelect.Of(heroId, battleHeroList.Contains(heroId));

    private void ShowTeam()
    {
        _uib.heroEquip.ShowHeroBattleList(battleHeroList);
        _uib.heroCount.ShowBattleCount(battleHeroList.Count);
    }
}
