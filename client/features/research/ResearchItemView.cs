/*
 * Draws one research node from its config and the live state in ResearchMgr. InitData binds the
 * node and its tap, and UpdateLevelData must be called again after levels, ore or the running
 * research change, since nothing here listens for that. ResearchTree hands over the link images
 * with AddSonLink, and ResearchDetail uses the same view without a tap callback.
 */
namespace Kestrune.Client;

/// <summary>A node of the research tree. It keeps the links to its children, which light up when it is finished.</summary>
public sealed class ResearchItemView : UIParts
{
    /// <summary>
    /// Links that lead from this node to its children; empty unless a tree adds some.
    /// </summary>
    private readonly List<Image> _asFatherLink = [];
    private Action<ResearchItemView>? _onClickCallback;

    public GameObject _activeBg = null!, _lvBg = null!, _maxLvBg = null!, _lock = null!;
    public GameObject _MaxLvTag = null!, _ResearchingTag = null!, _selectedTag = null!, _redPoint = null!;
    public IconImage _icon = null!;
    public ImageProgress _progressImage = null!;
    public Text _progressText = null!;

    public ResearchRescConfig RescConfig { get; private set; } = null!;
    public int NodeId => RescConfig.TypeId;
    public int CurLv => Mgr.GetLevel(NodeId);
    public int MaxLv => RescConfig.MaxLevel;
    public IEnumerable<int> FatherIds => RescConfig.Fathers();
    public bool IsMaxLv => CurLv >= MaxLv;
    public bool IsActive => CurLv > 0 || Mgr.CheckActive(RescConfig);
    /// <summary>
    /// False without an entry, as a comparison with null is false. It also turns false once the
    /// time is up, although the manager still counts the research as running until it is collected.
    /// </summary>
    public bool IsRunning => Mgr.GetInfoByNodeId(NodeId)?.ResearchEndTime > TimeUtil.ServerTime;
    public bool CanUpgrade => !Mgr.IsResearching && IsActive && Mgr.CheckUgrade(RescConfig);

    private static ResearchMgr Mgr => ResearchMgr.Ins;

    /// <param name="tapped">None for a node that only shows.</param>
    public void InitData(ResearchRescConfig node, Action<ResearchItemView>? tapped = null)
    {
        (RescConfig, _onClickCallback) = (node, tapped);
        GetComponent<FlagButton>()?.onClick.SetListener((_, _) => OnClickBtn());
        _icon.Picture = node.Icon;
        UpdateLevelData();
    }

    public void UpdateLevelData()
    {
        _activeBg.SetActive(IsActive);
        _lvBg.SetActive(CurLv > 0);
        _maxLvBg.SetActive(IsMaxLv);
        _MaxLvTag.SetActive(IsMaxLv);
        _ResearchingTag.SetActive(IsRunning);
        _lock.SetActive(!IsActive);
        _icon.SetGrey(!IsActive);
        _redPoint.SetActive(CanUpgrade);
        _progressText.Content = $"{CurLv}/{MaxLv}";
        // The cast keeps the fraction: level 3 of 5 fills 0.6, where whole numbers would give 0.
        _progressImage.FillAmount = CurLv / (float)MaxLv;
        UpdateLinkColor();
    }

    public void SetSelected(bool isSelected) => _selectedTag.SetActive(isSelected);

    /// <summary>
    /// Links arrive after InitData has already drawn the node, so they are coloured here as well.
    /// </summary>
    public void AddSonLink(Image link)
    {
        _asFatherLink.Add(link);
        UpdateLinkColor();
    }

    private void OnClickBtn() => _onClickCallback?.Invoke(this);

    private void UpdateLinkColor()
    {
        foreach (Image link in _asFatherLink)
        {
            link.Color = IsMaxLv ? Color.White : Palette.Unreached;
            link.SetGrey(!IsMaxLv);
        }
    }
}
