/*
 * Shows the league's poster and turns its two buttons into a way in or out. Opening asks LeagueMgr
 * for the season's times; entering asks for its state, and the reply opens the next window.
 */
namespace Kestrune.Client;

public sealed class ActivityUIBingding : BaseUIBinding
{
    public RectTransform Window = null!;
    public ActivityItem[] ActivityItems = null!;
}

/// <summary>The way into the league. <see cref="LeagueMgr"/> opens the window that fits the season.</summary>
public sealed class ActivityUIView : BaseUI<ActivityUIBingding>
{
    protected override string _resKey => "UIAssets/Activity/ActivityUIView";

    protected override void Open(object[] args)
    {
        foreach (ActivityItem item in _uib.ActivityItems) item.Open("英雄联赛");
        Grow(_uib.Window);
        LeagueMgr.Ins.RequestLeagueActivityInfo();
    }

    protected override void AddEvent() => ListenToFlags((flag, _) =>
    {
        if (flag is not ("EnterLeague" or "Close")) return;
        // Both flags close the window, but only entering sends a request.
        Shrink(_uib.Window);
        if (flag == "EnterLeague") LeagueMgr.Ins.RequestLeagueSeasonState();
    });
}

/// <summary>The poster of one activity.</summary>
public sealed class ActivityItem : UIParts
{
    public Text acName = null!;
    public GameObject redPoint = null!;

    public void Open(string name)
    {
        acName.Content = name;
        // Read once at opening, so tickets that arrive later do not change this dot.
        redPoint.SetActive(LeagueMgr.Ins.LeagueTickets > 0);
    }
}
