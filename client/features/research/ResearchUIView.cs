using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class ResearchUIBingding : BaseUIBinding
{
    public RectTransform PanelContent = null!;
    public ResearchTree Tree = null!;
    public ResearchDetail Detail = null!;
    public ResearchingPanel ResearchingContent = null!;
    public FlagButton CloseBtn = null!;
}

/// <summary>The research tree: the only place where a research is begun, sped up and collected.</summary>
public sealed class ResearchUIView : BaseUI<ResearchUIBingding>
{
    /// <summary>A request can be lost with its connection, and nothing else would ever end the research.</summary>
    private const float AskAgainSeconds = 5;

    private ResearchItemView? _curItemView;
    private double _askAgainAt;

    protected override string _resKey => "UIAssets/Research/ResearchUIView";

    private static ResearchMgr Mgr => ResearchMgr.Ins;

    protected override void Open(object[] args)
    {
        if (_curItemView == null) Init();
        ShowReachedLevel();
        Enter(_uib.PanelContent);
    }

    protected override void AddEvent()
    {
        Listen(_uib.CloseBtn.onClick, (_, _) => OnClickClose());
        Listen(EventID.ResearchListUpdate, UpdateList);
        Listen<ResearchEntry>(EventID.ResearchItemUpdate, UpdateItem);
        Listen(EventID.ResearchRedPointUpdate, UpdateNodes);
        Listen(EventID.AD_MODULE_INFO, _uib.ResearchingContent.UpdateAdInfo);
    }

    /// <summary>Asks for the level of a research that has ended, just now or while the window was closed.</summary>
    protected override void Update()
    {
        if (Mgr.Researching is not { } entry || !ResearchingPanel.IsOver(entry) || Time.UnscaledNow < _askAgainAt) return;
        _askAgainAt = Time.UnscaledNow + AskAgainSeconds;
        Mgr.ReqAccelerate(entry.ResearchNodeId, ResearchSpeedUp.TimeIsUp);
    }

    private void Init()
    {
        _uib.ResearchingContent.Refresh();
        _uib.Tree.Build(OnClickItem);

        ResearchItemView first = _uib.Tree.Nodes.MinBy(Urgency)!;
        OnClickItem(first);
        _uib.Tree.ScrollTo(first);
    }

    /// <summary>The lowest is chosen when the window opens.</summary>
    private static int Urgency(ResearchItemView node) => node switch
    {
        { IsRunning: true } => 0,
        { CanUpgrade: true } => 1,
        { IsActive: true, IsMaxLv: false } => 2,
        { IsMaxLv: false } => 3,
        _ => 4,
    };

    private void OnClickItem(ResearchItemView node)
    {
        _curItemView?.SetSelected(false);
        _curItemView = node;
        node.SetSelected(true);
        _uib.Detail.UpdateCurDetail(node.RescConfig);
    }

    /// <summary>The nodes follow with the red dot, which the manager announces after every change of research or ore.</summary>
    private void UpdateList()
    {
        _uib.ResearchingContent.Refresh();
        ShowReachedLevel();
    }

    private void UpdateItem(ResearchEntry entry) => UpdateList();

    private void UpdateNodes()
    {
        foreach (ResearchItemView node in _uib.Tree.Nodes) node.UpdateLevelData();
        if (_curItemView != null) _uib.Detail.UpdateCurDetail(_curItemView.RescConfig);
    }

    private static void ShowReachedLevel()
    {
        if (Mgr.GetShowUpgradeInfo() is { } entry) UIRoot.ShowUI<ResearchUpgradeUIView>(entry);
    }

    private void OnClickClose() => Leave(_uib.PanelContent);
}
