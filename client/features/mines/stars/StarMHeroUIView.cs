/*
 * Lets the player mark a hero in the list and send him to the star given to Open, or take him off
 * if he already works there. A click in a cell comes back as an event to Select, and Confirm only
 * sends a request. The picture changes when StarMineMgr has stored the reply and raises
 * STARMINE_STARHEROCHANGE, so nothing here has to be undone if the server refuses.
 */
namespace Kestrune.Client;

public sealed class StarMHeroUIBingding : BaseUIBinding
{
    public Text titleText = null!, tipsText = null!, starName = null!, starNeedLevel = null!, btnBattleText = null!;
    public GameObject tips = null!;
    public IconImage starIcon = null!, heroIcon = null!, starTypeIcon = null!;
    public StarMHeroList heroList = null!;
    public FlagButton btnBattle = null!, btnClose = null!;
}

/// <summary>Sends a hero to a star, from wherever he is, or takes him off it.</summary>
public sealed class StarMHeroUIView : BaseUI<StarMHeroUIBingding>
{
    private StarListConfig _star = null!;
    /// <summary>
    /// The marked hero, 0 for none. He may differ from the one at work on the star, and that
    /// comparison decides what the button does.
    /// </summary>
    private int curClickHero;

    protected override string _resKey => "UIAssets/StarMine/StarMHeroUiView";

    public override object[] SampleArgs => [StarMineMgr.FirstStarId];

    private int StarId => _star.TypeId;
    /// <summary>
    /// Asked anew on each use, so it follows the server's replies; 0 while nobody works here.
    /// </summary>
    private int HeroId => StarMineMgr.Ins.GetStarHero(StarId);

    protected override void AddEvent()
    {
        Listen<int>(EventID.STARMINE_SELECTHERO, Select);
        Listen<int, int, int>(EventID.STARMINE_STARHEROCHANGE, OnHeroChange);
        Listen(_uib.btnBattle.onClick, (_, _) => Confirm());
        Listen(_uib.btnClose.onClick, (_, _) => Close(true));
    }

    /// <summary>[star id]</summary>
    protected override void Open(object[] args)
    {
        _star = StarListConfigTable.Ins.GetConfigItemById((int)args[0])!;
        _uib.titleText.Content = _uib.starName.Content = _star.StarName;
        _uib.starIcon.Picture = ItemConfigTable.Ins.GetItemIcon(StarId);
        _uib.starTypeIcon.Picture = StarTypeConfigTable.Ins.GetConfigItemById(_star.StarType)!.TypeIcon;
        _uib.starNeedLevel.Content = $"合适等级：LV{_star.MiningLevel}";

        _uib.heroList.Init(HeroListConfigTable.Ins.AllHeroIds.Select(StarMHeroInfo.Of));
        // Removes marks from an earlier opening before curClickHero forgets whose they were.
        _uib.heroList.UnSelectAll();
        curClickHero = 0;
        // If the first hero of the table is not owned, Select returns at once and curClickHero
        // stays 0. ShowSettledHero below still reaches ShowButton, which then hides the button.
        Select(HeroId != 0 ? HeroId : HeroListConfigTable.Ins.AllHeroIds[0]);
        ShowSettledHero();
    }

    private void Select(int heroId)
    {
        if (!HeroMgr.Ins.ExistHero(heroId)) return;
        _uib.heroList.SelectItem(curClickHero, false);
        curClickHero = heroId;
        _uib.heroList.SelectItem(heroId, true);
        ShowButton();
    }

    private void Confirm()
    {
        // Relies on ShowButton hiding the button at 0; otherwise 0 would equal an empty star's
        // hero and ask to take nobody off.
        if (curClickHero == HeroId) StarMineMgr.Ins.ReqStarUnsettleHero(StarId);
        else StarMineMgr.Ins.ReqStarSettleHero(StarId, curClickHero);
    }

    /// <summary>A move between two stars comes as two changes, in either order; the mine itself says where a hero is now.</summary>
    private void OnHeroChange(int starId, int newHero, int oldHero)
    {
        if (starId == StarId) ShowSettledHero();
        // Either hero may be 0 for nobody, and then no cell is found. Both infos are read afresh
        // from the mine, not from the event.
        _uib.heroList.RefreshListItem(StarMHeroInfo.Of(newHero));
        _uib.heroList.RefreshListItem(StarMHeroInfo.Of(oldHero));
    }

    private void ShowButton()
    {
        _uib.btnBattle.GameObject.SetActive(curClickHero != 0);
        _uib.btnBattleText.Content = curClickHero == HeroId ? "解除" : "派遣";
    }

    private void ShowSettledHero()
    {
        HeroListConfig? hero = HeroListConfigTable.Ins.Find(HeroId);
        // Without a hero the loss is 0, which also hides the warning.
        float loss = hero == null ? 0 : StarYield.Loss(_star, HeroMgr.Ins.GetHeroLevel(HeroId));
        _uib.heroIcon.GameObject.SetActive(hero != null);
        _uib.heroIcon.Picture = hero?.HeroImage ?? "";
        _uib.tips.SetActive(loss > 0);
        _uib.tipsText.Content = FormattableString.Invariant($"英雄等级不足，奖励减少{loss}%");
        ShowButton();
    }
}
