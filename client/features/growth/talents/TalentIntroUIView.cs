namespace Kestrune.Client;

public sealed class TalentIntroUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public Text Title = null!;
    public HelpLine Item = null!;
    public FlagButton CloseBtn = null!;
}

public sealed class HelpLine : UIParts
{
    public IconImage icon = null!;
    public Text desc = null!;
}

/// <summary>The illustrated help of a feature, in a window as high as its lines.</summary>
public sealed class TalentIntroUIView : BaseUI<TalentIntroUIBingding>
{
    private const float FrameHeight = 110, LineHeight = 134, Tallest = 1000;

    protected override string _resKey => "UIAssets/Talent/TalentIntroUIView";
    public override object[] SampleArgs => ["天赋帮助", GameConfig.Module_TalentId];

    /// <summary>[title, the module of the help's rows]</summary>
    protected override void Open(object[] args)
    {
        List<HelpInfoConfig> helps = HelpInfoConfigTable.Ins.GetHelpsByModuleId((int)args[1]) ?? [];
        _uib.Title.Content = (string)args[0];
        _uib.Item.ShowRows(helps, (line, help) => (line.icon.Picture, line.desc.Content) = (help.Icon, help.Desc));
        _uib.popupRoot.Height = Math.Min(Tallest, FrameHeight + LineHeight * helps.Count);
        Enter(_uib.popupRoot);
    }

    protected override void AddEvent() => Listen(_uib.CloseBtn.onClick, (_, _) => Leave(_uib.popupRoot));
}
