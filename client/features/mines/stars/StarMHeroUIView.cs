namespace Kestrune.Client;

public sealed class StarMHeroUIBingding : BaseUIBinding
{
    public Text titleText = null!, tipsText = null!, starName = null!, starNeedLevel = null!, btnBattleText = null!;
    public GameObject tips = null!;
    public IconImage starIcon = null!, heroIcon = null!, starTypeIcon = null!;
    public StarMHeroListItem heroCell = null!;
    public FlagButton btnBattle = null!, btnClose = null!;
}

/// <summary>Sends a hero to a star, from wherever he is, or takes him off it.</summary>
public sealed class StarMHeroUIView : BaseUI<StarMHeroUIBingding>
{
    private StarListConfig _star = null!;
    private int curClickHero;

    protected override string _resKey => "UIAssets/StarMine/StarMHeroUiView";

    public override object[] SampleArgs => [StarMineMgr.FirstStarId];

    private int StarId => _star.TypeId;
    private int HeroId => StarMineMgr.Ins.GetStarHero(StarId);

    protected override void AddEvent()
    {
        Listen<int>(EventID.STARMINE_SELECTHERO, Select);
        Listen<int, int, int>(EventID.STARMINE_STARHEROCHANGE, (_, _, _) => RefreshList());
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

        int first = HeroId != 0 ? HeroId : HeroListConfigTable.Ins.AllHeroIds[0];
        curClickHero = HeroMgr.Ins.ExistHero(first) ? first : 0;
        RefreshList();
    }

    private void Select(int heroId)
    {
        if (!HeroMgr.Ins.ExistHero(heroId)) return;
        curClickHero = heroId;
        RefreshList();
    }

    private void Confirm()
    {
        if (curClickHero == HeroId) StarMineMgr.Ins.ReqStarUnsettleHero(StarId);
        else StarMineMgr.Ins.ReqStarSettleHero(StarId, curClickHero);
    }

    private void RefreshList()
    {
        _uib.heroCell.ShowRows(HeroListConfigTable.Ins.AllHeroIds, (cell, heroId) =>
        {
            cell.RefreshHeroInfo(StarMHeroInfo.Of(heroId));
            cell.OnSelected(heroId == curClickHero);
        });
        _uib.btnBattle.GameObject.SetActive(curClickHero != 0);
        _uib.btnBattleText.Content = curClickHero == HeroId ? "解除" : "派遣";
        ShowSettledHero();
    }

    private void ShowSettledHero()
    {
        HeroListConfig? hero = HeroListConfigTable.Ins.Find(HeroId);
        float loss = hero == null ? 0 : StarYield.Loss(_star, HeroMgr.Ins.GetHeroLevel(HeroId));
        _uib.heroIcon.GameObject.SetActive(hero != null);
        _uib.heroIcon.Picture = hero?.HeroImage ?? "";
        _uib.tips.SetActive(loss > 0);
        _uib.tipsText.Content = FormattableString.Invariant($"英雄等级不足，奖励减少{loss}%");
    }
}
