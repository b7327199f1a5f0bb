/*
 * Signs the player up for a league season and shows the divisions as steps. "Enter" sends one
 * request and blocks further ones through _busy. A failed sign-up frees the button again, while
 * after a success the window waits for LeagueSeasonEnterFight and then shrinks away.
 */
namespace Kestrune.Client;

public sealed class LeagueReadyUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public Text leagueBattleName = null!;
    public DivisionStep Step = null!;
}

/// <summary>The sign-up for a season, which leads straight into its first fight.</summary>
public sealed class LeagueReadyUIView : BaseUI<LeagueReadyUIBingding>
{
    private readonly BusyFlag _busy = new();

    protected override string _resKey => "UIAssets/League/LeagueReadyUIView";

    protected override void Open(object[] args)
    {
        Grow(_uib.window);
        RankingMatchStageConfig? league = RankingMatchStageConfigTable.Ins.GetConfigItemById(LeagueMgr.Ins.LeagueActivityTypeId);
        _uib.leagueBattleName.Content = league?.name ?? "";
        // One DivisionStep is filled for each row of the division table.
        _uib.Step.ShowRows(RankingMatchDivisionConfigTable.Ins.Rows, (step, division) => step.Show(division));
    }

    protected override void AddEvent()
    {
        ListenToFlags(OnButton);
        Listen<bool>(EventID.LeagueSignUp, SignUpLeague);
        Listen<bool>(EventID.LeagueSeasonEnterFight, EnterFight);
    }

    private void OnButton(string flag, GameObject button)
    {
        if (flag == "Close") Shrink(_uib.window);
        // "Close" works at any time, but "Enter" is ignored while a request is under way.
        if (flag != "Enter" || _busy.State != 0) return;
        // Set before the request, so a second tap cannot send another sign-up.
        _busy.State = 1;
        LeagueMgr.Ins.RequestLeagueSignUp();
    }

    private void SignUpLeague(bool success)
    {
        // After a success the flag stays at 1, because the entry into the fight is still to come
        // and "Enter" must not sign up again.
        _busy.State = success ? 1 : 0;
        if (!success) LogUtil.Debug("联赛报名失败！！！！！！！！！！！！！！！");
    }

    private void EnterFight(bool success) => Shrink(_uib.window);
}

/// <summary>One division on the way to the top; the player's own is lit.</summary>
public sealed class DivisionStep : UIParts
{
    public IconImage badge = null!;
    public Text divisionName = null!;
    public GameObject here = null!;

    public void Show(RankingMatchDivisionConfig division)
    {
        badge.SetIconKey(division.DivisionImage);
        divisionName.Content = division.Division;
        // Set for each step, on or off, so a step that was lit before goes dark when it is not the
        // player's division.
        here.SetActive(division.TypeId == LeagueMgr.Ins.LeagueDivision);
    }
}
